#include "backend/PlayerStream.h"

#include <algorithm>
#include <poll.h>
#include <sys/socket.h>

namespace Backend {

namespace {
constexpr auto patienceWithReaders = std::chrono::seconds(5);
}

bool PlayerStream::Wait(short event, Clock::time_point until) const
{
    using std::chrono::milliseconds;
    pollfd wait{connection, event, 0};
    int ready = 0;
    do {
        const auto left = std::chrono::ceil<milliseconds>(until - Clock::now());
        ready = poll(&wait, 1, int(std::max(left, milliseconds(0)).count()));
    } while (ready < 0 && errno == EINTR);
    return ready > 0;
}

bool PlayerStream::AwaitRequest(const Patience& patience)
{
    if (isBroken || (begin == end && !Wait(POLLIN, Clock::now() + patience.pause)))
        return false;
    readUntil = Clock::now() + patience.request;
    return true;
}

bool PlayerStream::is_readable() const
{
    return begin < end || (Clock::now() < readUntil && Wait(POLLIN, readUntil));
}

bool PlayerStream::is_writable() const
{
    return Clock::now() < writeUntil && Wait(POLLOUT, writeUntil);
}

ssize_t PlayerStream::read(char* data, std::size_t size)
{
    isAnswering = false;
    if (begin == end) {
        const ssize_t count = is_readable() ? recv(connection, buffer.data(), buffer.size(), 0) : -1;
        isBroken = count <= 0;
        if (isBroken)
            return count;
        begin = 0;
        end = std::size_t(count);
    }
    const std::size_t taken = std::min(size, end - begin);
    std::copy_n(buffer.data() + begin, taken, data);
    begin += taken;
    return ssize_t(taken);
}

ssize_t PlayerStream::write(const char* data, std::size_t size)
{
    if (!std::exchange(isAnswering, true))
        writeUntil = Clock::now() + patienceWithReaders;
    return is_writable() ? send(connection, data, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
}

} // namespace Backend
