#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/page/PageView.h"

namespace ziz {

/// A page of the game server under a title: `DialogManager::OpenError<PageWindow>("利用規約", "terms.html")`
class PageWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Page";

    void Prepare(std::string title, std::string name);

private:
    Task<> Load() override { co_await page->Load(name); }

    std::string name;
    Ref<Text> title;
    Ref<PageView> page;

    FIELDS(PageWindow, title, page)
};

}
