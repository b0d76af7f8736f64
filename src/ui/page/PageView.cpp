#include "ui/page/PageView.h"

#include "framework/assets/ExternalResources.h"
#include "platform/ui/LayoutGroups.h"
#include "platform/ui/Text.h"
#include "ui/page/Page.h"

namespace ziz {

void PageView::OnWake()
{
    looks->SetActive(false);
    auto& column = *scroll->Content().Get<VerticalLayoutGroup>();
    column.spacing = 24;
    column.controlHeight = true;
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
        if (auto* label = shown.FindDeep("label"))
            label->Get<Text>()->SetText(block.label);
    }
    scroll->SetVerticalPosition(1);
}

}
