#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/page/PageView.h"

namespace ziz {

/// A page of the web that leads back into the game, as that of a service does after a sign-in.
class WebViewWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Page";

    struct ResultData
    {
        std::string link;  ///< that led back
    };
    ResultData result;

    /// Closes with the first link into the game that is the awaited one, whether this page or the system's browser has opened it.
    void Prepare(std::string title, std::string url, std::function<bool(std::string const& link)> isAwaited);

private:
    Task<> Visit(std::string url);

    Ref<Text> title;
    Ref<PageView> page;

    FIELDS(WebViewWindow, title, page)
};

}
