// From the root of the checkout:
//
//   clang++-19 -std=c++20 -O1 -fsanitize=fuzzer,address,undefined -Isrc -Itests -o build/fuzz_tables
//       tests/fuzz/TableFuzzer.cpp src/config/Tables.cpp src/config/format/TableByte*.cpp
//       src/platform/core/{Enums,Numbers,Text}.cpp -lfmt
//   build/fuzz_tables -max_total_time=60 -max_len=256 "$(mktemp -d)" tests/fuzz/table_corpus

#include "fuzz/DamagedTable.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    LoadDamagedTable({data, size});
    return 0;
}
