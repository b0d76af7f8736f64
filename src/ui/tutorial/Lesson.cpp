#include "ui/tutorial/Lesson.h"

#include "master/TextRows.h"
#include "platform/content/ContentFile.h"
#include "utility/File.h"

namespace ziz {

std::vector<Lesson> const& Lesson::All()
{
    constexpr auto file = "tutorial/lessons.txt";
    static auto const all = Master::ReadTextRows<Lesson>(ReadTextFile(ContentPath(file)), file);
    return all;
}

}
