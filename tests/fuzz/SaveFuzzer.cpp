/*
 * Tries any input as a Base64 save, else as raw bytes, and aborts when IsRefusedOrStable fails.
 */
#include "fuzz/SaveDecoding.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, size_t size)
{
    const Platform::ByteView bytes(data, size);
    const auto fromCloudText = Platform::FromBase64(Platform::AsText(bytes));
    if (!IsRefusedOrStable(fromCloudText ? *fromCloudText : bytes))
        std::abort();
    return 0;
}
