// Makes players rich, and the phone's store moody.
#pragma once

namespace ziz::devkit {

/// `give KIND [ID] AMOUNT`, `present KIND [ID] AMOUNT` and `store MOOD`.
void AddGoodsCommands();

}
