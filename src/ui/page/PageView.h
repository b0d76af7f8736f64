#pragma once

#include "platform/Browser.h"
#include "platform/Bytes.h"
#include "platform/ui/ScrollRect.h"

namespace ziz {

/// Shows a page (Page.h). `kit/Page` is its look.
class PageView : public Component
{
public:
    void Show(std::string_view html);
    /// One that was downloaded, in whatever encoding. False for what is no page.
    bool ShowFile(ByteView content);
    void ShowLoading() { Show("<p>読み込んでいます…"); }
    void ShowFailure() { Show("<p>ページを読み込めませんでした。通信環境をご確認のうえ、もう一度お試しください。"); }
    /// One that the game server has beside its notices, or any by its whole address. It says so while it is not there, or
    /// can't be had: then this is false.
    Task<bool> Load(std::string name);

    /// What a touched link does.
    std::function<void(std::string const& address)> openLink = &OpenInBrowser;

private:
    void OnWake() override;
    /// Pictures are named as seen from their page.
    std::string PathOf(std::string const& picture) const;

    std::string folder = "Html/";  ///< of the page

    Ref<ScrollRect> scroll;
    Ref<SceneObject> looks;  ///< a child for each kind of block: copies of these stand below each other

    FIELDS(PageView, scroll, looks)
};

}
