#include "OwnTime.h"
#include "ui/page/Page.h"

#include <gtest/gtest.h>

using namespace ziz;

TEST(Page, HasWhatAReaderSees)
{
    using enum PagePart;
    auto page = ReadPage(R"(<!doctype html>
<title>not on the page</title><style>p { color: red }</style>
<img class="banner" src="Contents/a.png" alt="">
<h1>Lamps &amp; nets</h1>
<p class="from">Akari</p>
<blockquote>Left of the
gate!</blockquote>
<ul>
<li>One
<li><b>Two</b><br>lines
</ul>
<table>
<tr><th>When<td>Monday
</table>
<script>alert("<p>no</p>")</script>
<p>Open <a href="https://x.example">here</a>
<p>not <a href="file:///etc/passwd">there</a>
<p class="choice"><a href="https://y.example">Yes</a></p>)");
    std::vector<PageBlock> const expected{{Picture, "", "", "Contents/a.png"}, {Title, "Lamps & nets"}, {Speaker, "Akari"}, {Speech, "Left of the gate!"},
                                          {Entry, "One"}, {Entry, "<b>Two</b>\nlines"}, {Row, "Monday", "When"}, {Paragraph, "Open <color=#14788c>here</color>", "", "https://x.example"}, {Paragraph, "not there"},
                                          {Choice, "Yes", "", "https://y.example"}};
    ASSERT_EQ(page.size(), expected.size());
    for (size_t i = 0; i < page.size(); ++i)
        EXPECT_TRUE(page[i] == expected[i]) << i << ": " << page[i].text;
    EXPECT_TRUE(ReadPage("<").empty());

    OwnTime const time;
    ReadPage(std::string(1'000'000, '&'));
    EXPECT_LT(time.Seconds(), 1) << "signs are looked for only as far as they reach";
}
