// The pages of the in-game help. The pages of one topic stand in the order in which they are turned.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct HelpRecord
{
    int id = 0;
    std::string コメント = "0";  ///< for the editors
    int helpId = 0;  ///< the topic
    int page = 0;
    std::string image;
    std::string text;
    std::string title;  ///< of the topic, on its first page

    FIELDS(HelpRecord, id, コメント, helpId, page, image, text, title)
};

class HelpMaster : public Table<HelpMaster, int, HelpRecord>
{
public:
    static constexpr std::string_view FileName = "HelpData";

    static Rows GetByHelpId(int helpId) { return Where(&Record::helpId, helpId); }
};

/// A topic. Its `id` is the number under which the player's data keeps whether it was viewed.
struct HelpListRecord
{
    int id = 0;
    int helpId = 0;

    FIELDS(HelpListRecord, id, helpId)
};

class HelpListMaster : public Table<HelpListMaster, int, HelpListRecord>
{
public:
    static constexpr std::string_view FileName = "HelpListData";

    static Record const* GetByHelpId(int helpId) { return First(&Record::helpId, helpId); }
};

}
