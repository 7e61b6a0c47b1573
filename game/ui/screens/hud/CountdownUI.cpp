/*
 * Writes a countdown on a label and plays a sound that belongs to the number. Show switches the
 * whole display and sets how dark the background is; Write and Clear change just the text, so the
 * two can be called independently.
 */
#include "game/ui/screens/hud/CountdownUI.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/audio/GlobalSfxFeedback.h"
#include "game/ui/framework/Utils.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<CountdownUI> registration("CountdownUI");
}

void CountdownUI::Describe(Fields& f)
{
    f("countDownTxt", countDownTxt)("countDownParent", countDownParent);
    f("countDownBGDarkAlpha", countDownBGDarkAlpha)("countDownBGImage", countDownBGImage);
    f("countdownNumUpdateFeedbacks", countdownNumUpdateFeedbacks);
    f("goLocalizedString", goLocalizedString)("countDownClipsOrdered", countDownClipsOrdered);
}

void CountdownUI::Show(bool shown, bool useDarkBG)
{
    countDownParent->SetActive(shown);
    // The alpha is left alone on hiding, since the next showing sets it anyway.
    if (shown)
        countDownBGImage->SetAlpha(useDarkBG ? countDownBGDarkAlpha : 0);
}

void CountdownUI::Write(int value, bool playFeedbacks)
{
    // Returning here also keeps a negative value from being converted to a huge unsigned index
    // below.
    if (value < 0)
        return Clear();
    if (value == 0)
        countDownTxt->SetText(goLocalizedString);
    else
        countDownTxt->SetText(std::to_string(value));
    const auto clip = static_cast<size_t>(value);
    // The value is the index: with four clips, 0 to 3 are heard, while 5 is written without any
    // feedback.
    if (!playFeedbacks || clip >= countDownClipsOrdered.size())
        return;
    // The clip has to be exchanged before the sequence plays, or the previous number's sound would
    // be heard.
    if (auto* sound = countdownNumUpdateFeedbacks->First<GlobalSfxFeedback>())
        sound->SetClip(countDownClipsOrdered[clip]);
    Utils::PlayInRealTime(countdownNumUpdateFeedbacks);
}

void CountdownUI::Clear()
{
    countDownTxt->SetText("");
}

} // namespace Tovak
