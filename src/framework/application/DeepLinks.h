// Links that lead into the game, "brivane1://…". The system opens one by starting the program with it.
#pragma once

#include "platform/Event.h"
#include "utility/Descriptor.h"
#include "utility/Singleton.h"

namespace Modules {

class DeepLinks : public Singleton<DeepLinks>
{
public:
    static constexpr std::string_view Scheme = "brivane1://";

    Event<std::string> onActivated;

    /// For a second start of the program: gives the link to the one that runs with the same stored data. False if there is none.
    static bool HandOver(std::string const& link);

private:
    void OnCreate() override;
    void TakeLink();

    std::optional<Descriptor> socket;
};

}
