#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <optional>
#include <stdexcept>
#include <utility>

namespace Engine {

class Routines;
class Wait;
class ConditionWait;
struct RoutineRun;

namespace Detail {

// Where a started routine stands, nested ones included.
struct Suspension
{
    std::coroutine_handle<> resume;
    const Wait* wait = nullptr;         // what it waits for; lives in the routine, as the next
    ConditionWait* condition = nullptr; // looked at when the wait is over
    bool stopped = false;
};

struct RoutinePromise
{
    Suspension* run = nullptr;
    std::coroutine_handle<> awaitedBy;
    std::exception_ptr failure;

    std::suspend_always initial_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { failure = std::current_exception(); }
};

struct RoutineEnd
{
    bool await_ready() noexcept { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept
    {
        const RoutinePromise& promise = ended.promise();
        return promise.awaitedBy && !promise.run->stopped ? promise.awaitedBy : std::noop_coroutine();
    }
    void await_resume() noexcept {}
};

} // namespace Detail

// Work that spans frames: a coroutine that a component starts with StartRoutine, or that another
// routine awaits. It runs at once up to its first wait. After each wait, look again whether what
// you refer to still exists. Take parameters by value; never write one as a capturing lambda.
template <class Result> class RoutineOf
{
public:
    struct promise_type : Detail::RoutinePromise
    {
        std::optional<Result> result;
        RoutineOf get_return_object() { return RoutineOf(Handle::from_promise(*this)); }
        Detail::RoutineEnd final_suspend() noexcept { return {}; }
        void return_value(Result value) { result.emplace(std::move(value)); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    RoutineOf(RoutineOf&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
    RoutineOf& operator=(RoutineOf&& other) noexcept
    {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~RoutineOf()
    {
        if (handle_)
            handle_.destroy();
    }

    bool await_ready() const noexcept { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> awaiting) noexcept
    {
        handle_.promise().run = awaiting.promise().run;
        handle_.promise().awaitedBy = awaiting;
        if (handle_.promise().run->stopped)
            return std::noop_coroutine();
        return handle_;
    }
    Result await_resume()
    {
        if (handle_.promise().failure)
            std::rethrow_exception(handle_.promise().failure);
        return std::move(*handle_.promise().result);
    }

private:
    friend class Routines;
    explicit RoutineOf(Handle handle) : handle_(handle) {}
    Handle handle_;
};

template <> struct RoutineOf<void>::promise_type : Detail::RoutinePromise
{
    RoutineOf get_return_object() { return RoutineOf(Handle::from_promise(*this)); }
    Detail::RoutineEnd final_suspend() noexcept { return {}; }
    void return_void() noexcept {}
};

template <> inline void RoutineOf<void>::await_resume()
{
    if (handle_.promise().failure)
        std::rethrow_exception(handle_.promise().failure);
}

using Routine = RoutineOf<void>;

// Names a started routine. A default one names none.
class RoutineHandle
{
public:
    RoutineHandle() = default;
    bool IsRunning() const noexcept;
    // Nothing resumes after this, nested routines included; a segment that is running ends first.
    void Stop();

private:
    friend class Routines;
    RoutineHandle(RoutineRun* run, uint32_t generation) : run_(run), generation_(generation) {}
    RoutineRun* run_ = nullptr;
    uint32_t generation_ = 0;
};

// What a routine can wait for: `co_await Seconds(2)`.
class Wait
{
public:
    enum class Kind : uint8_t
    {
        Frame,
        GameTime,
        RealTime,
        EndOfFrame
    };

    Wait(Kind kind, double seconds) : kind_(kind), seconds_(seconds) {}

    bool await_ready() const noexcept { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting)
    {
        Detail::Suspension& run = *waiting.promise().run;
        run.resume = waiting;
        run.wait = this;
    }
    void await_resume() const noexcept {}

private:
    friend class Routines;
    Kind kind_;
    double seconds_;
};

class ConditionWait
{
public:
    explicit ConditionWait(std::function<bool()> condition) : condition_(std::move(condition)) {}

    bool await_ready() const noexcept { return false; }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> waiting)
    {
        lookAgain_.await_suspend(waiting);
        waiting.promise().run->condition = this;
    }
    void await_resume()
    {
        if (failure_)
            std::rethrow_exception(failure_);
    }

private:
    friend class Routines;

    std::function<bool()> condition_;
    std::exception_ptr failure_;
    Wait lookAgain_{Wait::Kind::Frame, 0};
};

inline Wait NextFrame()
{
    return {Wait::Kind::Frame, 0};
}
inline Wait EndOfFrame()
{
    return {Wait::Kind::EndOfFrame, 0};
}
// Game time: stands still at time scale 0. Zero seconds resume in the next frame.
inline Wait Seconds(double seconds)
{
    return {Wait::Kind::GameTime, seconds};
}
inline Wait RealSeconds(double seconds)
{
    return {Wait::Kind::RealTime, seconds};
}
// Looked at once a frame, from the next frame on. Name the lambda before awaiting it.
inline ConditionWait Until(std::function<bool()> condition)
{
    return ConditionWait(std::move(condition));
}
inline ConditionWait Finished(RoutineHandle routine)
{
    return ConditionWait([routine] { return !routine.IsRunning(); });
}

} // namespace Engine
