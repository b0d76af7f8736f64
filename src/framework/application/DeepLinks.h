// Links that lead into the game, "brivane1://…". The system opens one by starting the program with it.
// The game runs once for each player: whoever starts it again finds the running one in front.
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

    /// For a second start of the program: brings the one to the front that runs with the same stored data, and gives it the link, if any.
    /// False if there is none.
    static bool HandOver(std::string const& link);

private:
    void OnCreate() override;
    void TakeLink();

    std::optional<Descriptor> socket;
};

}
