/*
 * At its start, gathers the shapes of the assigned drawing into a path and logs each point of that
 * path's lines in order. Without a drawing it logs nothing.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/Component.h"
#include "engine/ui/Path2D.h"
#include "engine/ui/Sprite.h"
#include "game/devtools/Written.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lists the corners of a drawing's shapes.
class VertDebug : public Component
{
public:
    void Describe(Fields& f) override { f("sprite", sprite); }
    void OnStart() override
    {
        if (!sprite)
            return;
        // One path takes in all the shapes, so the log runs on from one to the next without a mark
        // between them.
        Path2D path;
        for (const Icon::Shape& shape : sprite->shapes)
            shape.AddTo(path);
        for (const Path2D::Line& line : path.lines)
            for (const Vec2 vertex : line.points)
                Log::Info(Written(vertex));
    }

private:
    std::shared_ptr<Icon> sprite;
};

const RegisterComponent<VertDebug> registration("VertDebug");

} // namespace

} // namespace Tovak
