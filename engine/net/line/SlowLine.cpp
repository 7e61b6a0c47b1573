#include "engine/net/line/SlowLine.h"

namespace Engine {

SlowLine::SlowLine(std::unique_ptr<NetworkLine> real, const LineConditions& conditions)
    : real_(std::move(real)), conditions_(conditions)
{
}

void SlowLine::Send(uint32_t end, std::span<const uint8_t> message, bool reliable)
{
    if (near_)
        near_->Send(end, message, reliable);
}

void SlowLine::Disconnect(uint32_t end, EndReason reason)
{
    if (near_)
        near_->Disconnect(end, reason);
    if (realEnd_ && !conditions_.IsCut()) // whoever hangs up doesn't wait until that has arrived
        real_->Disconnect(std::exchange(realEnd_, 0), reason);
}

bool SlowLine::Receive(LineEvent& event)
{
    if (refusals_.empty())
        return near_ && near_->Receive(event);
    event = std::move(refusals_.front());
    refusals_.pop_front();
    return true;
}

void SlowLine::Flush()
{
    TakeIn();
    if (near_) {
        near_->SetQuality(conditions_.Quality());
        conditions_.IsCut() ? near_->Cut() : near_->Mend();
        near_->Flush();
    }
    far_.Flush();
    network_.Advance();
    LetOut();
    real_->Flush();
}

void SlowLine::TakeIn()
{
    for (LineEvent event; real_->Receive(event);)
        if (event.kind == LineEvent::Kind::Connected) {
            realEnd_ = event.end;
            near_ = std::make_unique<TestLine>(network_, far_, conditions_.Quality());
        } else if (event.kind == LineEvent::Kind::Message)
            far_.Send(farEnd_, event.message, event.reliable);
        else if (farEnd_)
            far_.Disconnect(farEnd_, event.reason);
        else
            refusals_.push_back(std::move(event));
}

void SlowLine::LetOut()
{
    for (LineEvent event; far_.Receive(event);)
        if (event.kind == LineEvent::Kind::Connected)
            farEnd_ = event.end;
        else if (realEnd_ && event.kind == LineEvent::Kind::Message)
            real_->Send(realEnd_, event.message, event.reliable);
        else if (realEnd_)
            real_->Disconnect(std::exchange(realEnd_, 0), event.reason);
}

} // namespace Engine
