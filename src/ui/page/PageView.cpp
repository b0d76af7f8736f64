#include "ui/page/PageView.h"

#include "data/system/SystemModel.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Http.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Text.h"
#include "platform/ui/TouchEvents.h"
#include "ui/page/Page.h"
#include "utility/Text.h"

namespace ziz {

void PageView::OnWake()
{
    looks->SetActive(false);
    auto& column = *scroll->Content().Get<VerticalLayoutGroup>();
    column.spacing = 24;
    column.controlHeight = true;
}

Task<bool> PageView::Load(std::string name)
{
    HttpRequest const request{.url = fmt::format("{}/Html/{}", SystemModel::Instance().urls.information, Replace(name, " ", "%20"))};
    auto const reply = co_await SendHttp(request, Token());
    bool const isLoaded = reply.IsSuccess() && !reply.body.empty();
    if (isLoaded)
        Show(Replace(reply.body, "../Image/", "Notices/"));  // the game has the same pictures
    co_return isLoaded;
}

void PageView::Show(std::string_view html)
{
    auto& column = scroll->Content();
    while (!column.GetChildren().empty())
        column.GetChildren().back()->DestroyNow();

    for (auto const& block : ReadPage(html))
    {
        auto& shown = Instantiate(*looks->Find(ToString(block.kind)), &column);
        shown.SetActive(true);
        if (block.kind == PagePart::Picture)
            ExternalResources::Show(shown.Get<Image>(), block.path).Forget();
        else
            shown.FindDeep("text")->Get<Text>()->SetText(block.text);
        auto const open = [this, address = block.path](auto const&...) { openLink(address); };
        if (auto* button = shown.Get<Button>())
            button->onClick.Subscribe(*this, open);
        else if (IsWebAddress(block.path))
            shown.Add<TouchEvents>().onClick.Subscribe(*this, open);
        if (auto* label = shown.FindDeep("label"))
            label->Get<Text>()->SetText(block.label);
    }
    scroll->SetVerticalPosition(1);
}

}
