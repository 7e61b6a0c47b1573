#include "engine/feedback/FloatingText.h"

#include "engine/scene/World.h"
#include "engine/text/Utf8.h"
#include "engine/visual/Camera.h"
#include "engine/visual/WorldText.h"

#include <cmath>

namespace Engine {

namespace {

// About: in metres. Pictures between the letters are as wide as one.
float HalfWidth(const FloatingText::Look& look)
{
    int letters = 0;
    bool isTag = false;
    for (const char byte : look.text) {
        letters += !isTag && !Utf8::IsInside(byte);
        isTag = byte == '<' || (isTag && byte != '>');
    }
    return static_cast<float>(letters) * look.size * 0.27f;
}

} // namespace

void FloatingText::Show(const Look& look, Vec3 position)
{
    look_ = look;
    start_ = position;
    age_ = 0;
    Find<WorldText>()->text = look.text;
    Object().SetActive(true);
    Place();
}

void FloatingText::OnUpdate()
{
    const Time& time = GetWorld().GetTime();
    age_ += look_.realTime ? time.UnscaledDelta() : time.Delta();
    if (age_ < look_.seconds)
        Place();
    else
        Object().SetActive(false);
}

Vec3 FloatingText::Clear(const Look& look, Vec3 position) const
{
    const Camera* camera = Camera::Main();
    const Vec3 up = camera ? camera->GetTransform().Rotation() * Up : Up;
    const Vec3 away = position - Object().Position();
    const float above = glm::dot(away, up); // in the picture
    const float height = (look_.size + look.size) / 2;
    const bool isCovered = Object().IsActive() && std::abs(above) < height * 0.9f &&
                           std::abs(away.x) < HalfWidth(look_) + HalfWidth(look);
    return isCovered ? position + up * (height - above) : position; // no nearer to the eye
}

void FloatingText::Place()
{
    const float life = age_ / look_.seconds;
    const float rest = (1 - life) * (1 - life);
    Object().SetPosition(start_ + look_.way * (1 - rest)); // slower and slower
    WorldText& text = *Find<WorldText>();
    constexpr float Swell = 0.09f, Settle = 0.2f; // seconds
    const float swollen =
        age_ < Swell ? Lerp(0.4f, 1.35f, age_ / Swell) : Lerp(1.35f, 1, (age_ - Swell) / (Settle - Swell));
    text.size = look_.size * swollen;
    text.color = look_.colors(life);
    text.color.a *= Clamp01((1 - life) * 4);
}

void FloatingTexts::Show(const FloatingText::Look& look, Vec3 position)
{
    std::erase_if(texts_, [](const Ref<FloatingText>& text) { return !text; });
    for (const Ref<FloatingText>& text : texts_)
        if (look.source && text->IsFrom(look.source))
            text->Object().SetActive(false);
    float height = 0;
    do { // above one it may stand on the next
        height = position.y;
        for (const Ref<FloatingText>& text : texts_)
            position = text->Clear(look, position);
    } while (position.y > height);
    auto free = std::find_if(texts_.begin(), texts_.end(),
                             [](const Ref<FloatingText>& text) { return !text->Object().IsActive(); });
    if (free == texts_.end()) {
        SceneObject& object = World::Get().PersistentScene().AddObject("Floating text", false);
        object.AddComponent<WorldText>();
        free = texts_.insert(texts_.end(), object.AddComponent<FloatingText>());
    }
    (*free)->Show(look, position);
}

} // namespace Engine
