#include "server/Connection.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>

namespace server {

namespace {

void TellAddress(int (*ask)(int, sockaddr*, socklen_t*), int socket, std::string& ip, int& port)
{
    sockaddr_in address{};
    socklen_t size = sizeof address;
    if (ask(socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        return;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &address.sin_addr, text, sizeof text);
    ip = text;
    port = ntohs(address.sin_port);
}

}

Connection::~Connection()
{
    shutdown(handle, SHUT_RDWR);
    close(handle);
}

bool Connection::Wait(short event) const
{
    constexpr int slice = 100;  // milliseconds
    while (!isStopping && Clock::now() < end)
    {
        pollfd asked{handle, event, 0};
        int const ready = poll(&asked, 1, slice);
        if (ready > 0)
            return asked.revents & event;
        if (ready < 0 && errno != EINTR)
            return false;
    }
    return false;
}

ssize_t Connection::read(char* data, size_t size)
{
    if (readTo == buffered)
    {
        if (left == 0 || !Wait(POLLIN))
            return -1;
        auto const received = recv(handle, buffer.data(), std::min(buffer.size(), left), 0);
        if (received <= 0)
            return received;
        left -= size_t(received);
        readTo = 0;
        buffered = size_t(received);
    }
    auto const taken = std::min(size, buffered - readTo);
    std::memcpy(data, buffer.data() + readTo, taken);
    readTo += taken;
    return ssize_t(taken);
}

/// What was done for the peer meanwhile is not his time: without the answer he would ask for all of it again.
ssize_t Connection::write(char const* data, size_t size)
{
    if (!std::exchange(isAnswered, true))
        end = Clock::now() + patience;
    return Wait(POLLOUT) ? send(handle, data, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
}

void Connection::get_remote_ip_and_port(std::string& ip, int& port) const { TellAddress(getpeername, handle, ip, port); }
void Connection::get_local_ip_and_port(std::string& ip, int& port) const { TellAddress(getsockname, handle, ip, port); }

}
