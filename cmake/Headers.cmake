# What nearly every file includes is parsed once. Only headers that seldom change belong here: a change to one of
# them builds everything again.
set(library_headers algorithm array cmath coroutine deque functional map memory optional ranges set span stdexcept string
    string_view unordered_map variant vector fmt/format.h platform/core/Math.h)
set(game_headers ${library_headers} platform/content/Types.h platform/core/Log.h platform/core/Text.h
    platform/host/Clock.h platform/host/Host.h platform/motion/Tween.h platform/scene/SceneObject.h platform/tasks/Task.h
    platform/ui/controls/Button.h platform/ui/pictures/Picture.h platform/ui/text/Label.h
    framework/messages/MessageSystem.h framework/states/StateMachine.h)
set(test_headers ${game_headers} gmock/gmock.h)

# A precompiled header holds its folder's paths. So that another checkout still finds the objects, ccache hashes the
# small .sum file in its place, and the headers in it, which the compiler names as dependencies of each file. CMake's
# own options would add one more absolute path.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)

function(precompile_headers target)
    list(TRANSFORM ARGN REPLACE "(.+)" "<\\1>")
    target_precompile_headers(${target} PRIVATE ${ARGN})
    file(CONFIGURE OUTPUT CMakeFiles/${target}.dir/cmake_pch.hxx.pch.sum CONTENT "${ARGN}")
endfunction()
