#pragma once

#include "app/window/GeneralWindow.h"
#include "ui/page/PageView.h"

namespace ziz {

/// A page of the game server that tells whether the player has seen it to its end.
class TermsWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "windows/Page";

    struct ResultData
    {
        bool hasReachedEnd = false;
    };
    ResultData result;

    void Prepare(std::string title, std::string name);

private:
    Task<> Load() override;
    void OnUpdate() override;

    std::string name;
    bool isLoaded = false;
    Ref<Text> title;
    Ref<PageView> page;

    FIELDS(TermsWindow, title, page)
};

}
