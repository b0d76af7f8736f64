#include "framework/application/DeepLinks.h"

#include "platform/Frame.h"
#include "platform/graphics/Window.h"
#include "utility/EnginePathUtility.h"

#include <poll.h>
#include <sys/socket.h>
#include <sys/un.h>

namespace Modules {

namespace {

constexpr size_t longestLink = 8 * 1024;

Descriptor OpenSocket()
{
    return Descriptor(::socket(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC | SOCK_NONBLOCK, 0));
}

/// Calls `use` with an address that needs no file, so that none is left behind.
template <class Use>
bool WithAddress(Use use)
{
    auto const name = "qevarro-links-" + EnginePathUtility::ProfileId();
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    std::ranges::copy(name, address.sun_path + 1);
    return use(reinterpret_cast<sockaddr const*>(&address), socklen_t(offsetof(sockaddr_un, sun_path) + 1 + name.size())) == 0;
}

/// Links may carry secrets, and anyone can open such an address.
bool IsSameUser(int peer)
{
    ucred user{};
    socklen_t size = sizeof user;
    return getsockopt(peer, SOL_SOCKET, SO_PEERCRED, &user, &size) == 0 && user.uid == getuid();
}

/// What it tells may be secret, of what it speaks isn't.
std::string WithoutValues(std::string_view link)
{
    std::string text;
    bool isValue = false;
    for (char const letter : link)
    {
        isValue = letter != '&' && (isValue || text.ends_with('='));
        if (!isValue)
            text += letter;
    }
    return text;
}

}

void DeepLinks::OnCreate()
{
    onActivated.Subscribe(*this, [](std::string const& link) { Log("A link has come: {}", WithoutValues(link)); });
    auto opened = OpenSocket();
    bool const isOurs = WithAddress([&](auto... address) { return bind(opened, address...); }) && listen(opened, 4) == 0;
    if (!isOurs)
        return Log("Links go to another window of the game");
    socket.emplace(std::move(opened));
    GetFrame().onInput.Subscribe(*this, [this] { TakeLink(); });
}

void DeepLinks::TakeLink()
{
    constexpr int patience = 50;
    Descriptor const peer(accept4(*socket, nullptr, nullptr, SOCK_CLOEXEC | SOCK_NONBLOCK));
    if (peer < 0 || !IsSameUser(peer))
        return;
    std::string link(longestLink, '\0');
    pollfd toRead{peer, POLLIN, 0};
    poll(&toRead, 1, patience);
    link.resize(size_t(std::max<ssize_t>(recv(peer, link.data(), link.size(), 0), 0)));
    Window::BringToFront();
    if (link.starts_with(Scheme))
        onActivated.Send(link);
}

bool DeepLinks::HandOver(std::string const& link)
{
    auto const socket = OpenSocket();
    return WithAddress([&](auto... address) { return connect(socket, address...); }) && IsSameUser(socket)
        && send(socket, link.data(), link.size(), MSG_NOSIGNAL) == ssize_t(link.size());
}

}
