#pragma once

#include "platform/core/Enums.h"

namespace cfg {

/// The bone that carries the luggage.
NAMED_ENUM(LuggageSlotType, int, Back, RightHand);

NAMED_ENUM(
    SimActorLinesEmojiType, int, Emoji1, Emoji2, Emoji3, Emoji4, Emoji5, Emoji6, Emoji7, Emoji8, Emoji9, Emoji10);

} // namespace cfg
