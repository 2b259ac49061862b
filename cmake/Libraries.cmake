# All of them are Debian packages, listed in tools/packages.txt.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(fmt REQUIRED)
find_package(glm REQUIRED)
find_package(nlohmann_json REQUIRED)
pkg_check_modules(Machine REQUIRED IMPORTED_TARGET sdl2 glesv2 egl freetype2 harfbuzz openal minizip zlib stb)
pkg_check_modules(FontTools REQUIRED IMPORTED_TARGET harfbuzz-subset)

add_library(imgui INTERFACE)
target_include_directories(imgui SYSTEM INTERFACE /usr/include/imgui)
target_link_libraries(imgui INTERFACE -limgui -lstb)

add_library(recast INTERFACE)
target_include_directories(recast SYSTEM INTERFACE /usr/include/recastnavigation)
target_link_libraries(recast INTERFACE Recast Detour)

# What only the platform layer and the content build may touch.
add_library(machine INTERFACE)
target_link_libraries(machine INTERFACE PkgConfig::Machine nlohmann_json::nlohmann_json imgui recast Threads::Threads)
