// A connection that ends in time, however slowly its peer sends or takes, and however much he sends.
#pragma once

#include "Common.h"

#include <atomic>
#include <httplib.h>
#include <poll.h>

namespace server {

class Connection : public httplib::Stream
{
public:
    using Clock = std::chrono::steady_clock;

    /// The request has so long to come, and its answer to be taken. It also ends when `isStopping` becomes true. Of what comes after
    /// `maxSize` bytes nothing is read.
    Connection(int socket, Clock::duration patience, size_t maxSize, std::atomic<bool> const& isStopping)
        : handle(socket), patience(patience), end(Clock::now() + patience), left(maxSize), isStopping(isStopping)
    {}
    ~Connection() override;

    bool is_readable() const override { return readTo < buffered || Wait(POLLIN); }
    bool is_writable() const override { return Wait(POLLOUT); }
    ssize_t read(char* data, size_t size) override;
    ssize_t write(char const* data, size_t size) override;
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    int socket() const override { return handle; }

private:
    bool Wait(short event) const;

    int const handle;
    Clock::duration const patience;
    Clock::time_point end;
    bool isAnswered = false;
    size_t left;
    std::atomic<bool> const& isStopping;
    std::array<char, 16 * 1024> buffer;
    size_t readTo = 0, buffered = 0;
};

}
