#include "ui/page/WebViewWindow.h"

#include "framework/application/DeepLinks.h"
#include "platform/Http.h"

namespace ziz {

using Modules::DeepLinks;

CONTENT_COMPONENT(WebViewWindow)

void WebViewWindow::Prepare(std::string shown, std::string url, std::function<bool(std::string const& link)> isAwaited)
{
    title->SetText(std::move(shown));
    page->openLink = [this](std::string const& address) { Visit(address).Forget(); };
    auto& links = DeepLinks::Instance();
    links.onActivated.Subscribe(*this, [this, isAwaited = std::move(isAwaited)](std::string const& link) {
        if (IsClosed() || !isAwaited(link))
            return;
        result.link = link;
        Press(WindowResult::Ok);
    });
    Visit(std::move(url)).Forget();
}

/// The player may close the window meanwhile.
Task<> WebViewWindow::Visit(std::string url)
{
    co_await NextFrame(Token());  // the touched link is still in use
    page->ShowLoading();
    HttpRequest const request{.url = std::move(url)};
    auto const reply = co_await SendHttp(request, Token());
    auto const next = reply.headers.find("location");
    if (next != reply.headers.end() && next->second.starts_with(DeepLinks::Scheme))
        DeepLinks::Instance().onActivated.Send(next->second);
    else if (reply.IsSuccess())
        page->ShowFile(reply.body);
    else
        page->ShowFailure();
}

}
