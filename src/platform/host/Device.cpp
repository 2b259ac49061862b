#include "platform/host/Device.h"

#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/tasks/Waits.h"

#include <SDL.h>
#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>
#include <fstream>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Platform {

namespace {

bool IsAllowedAddress(std::string_view address)
{
    const auto isBlankOrControl = [](unsigned char letter) { return letter <= ' ' || letter == 0x7f; };
    if (std::ranges::any_of(address, isBlankOrControl))
        return false;
    return address.starts_with("http://") || address.starts_with("https://") || address.starts_with("mailto:");
}

/// `SDL_OpenURL` doesn't tell what becomes of `xdg-open`, which fails when it finds no program for the address. When it
/// finds one it may run for as long as that does, and a late failure says nothing of the address.
Task<bool> OpenWithDesktop(std::string address)
{
    constexpr double LongestSearch = 10; // seconds
    const Clock& clock = Host::Current().Clock();
    const double start = clock.RealSeconds();

    char program[] = "xdg-open";
    char* const arguments[] = {program, address.data(), nullptr};
    pid_t opener = 0;
    if (posix_spawnp(&opener, program, nullptr, nullptr, arguments, environ) != 0)
        co_return false;
    int status = 0;
    co_await Until([&] { return waitpid(opener, &status, WNOHANG) != 0; });
    co_return status == 0 || clock.RealSeconds() - start > LongestSearch;
}

SystemLanguage PreferredLanguage()
{
    SDL_Locale* locales = SDL_GetPreferredLocales();
    SystemLanguage language = SystemLanguage::Unknown;
    if (locales && locales->language)
        language = LanguageOfLocale(locales->language, locales->country ? locales->country : "");
    SDL_free(locales);
    return language;
}

std::string DescribeSystem()
{
    utsname system{};
    if (uname(&system) != 0)
        return SDL_GetPlatform();
    return std::string(system.sysname) + " " + system.release + " " + system.machine;
}

std::string NameOfHost()
{
    utsname system{};
    return uname(&system) == 0 ? system.nodename : "";
}

std::string FirstLineOf(const std::string& file)
{
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

/// Always the same on one machine. The system's own id is confidential, so only a hash of it leaves this file.
std::string ReadMachineId()
{
    const std::string id = FirstLineOf("/etc/machine-id");
    return id.empty() ? id : fmt::format("{:016x}", std::hash<std::string>()("Sunny Terminal" + id));
}

std::string ReadProcessorName()
{
    std::ifstream processors("/proc/cpuinfo");
    for (std::string line; std::getline(processors, line);) {
        if (const size_t colon = line.find(": "); line.starts_with("model name") && colon != std::string::npos)
            return line.substr(colon + 2);
    }
    return {};
}

} // namespace

Task<bool> Device::OpenAddress(std::string address) const
{
    if (!IsAllowedAddress(address) || !Opener)
        co_return false;
    co_return co_await Opener(std::move(address));
}

Device::Heap Device::HeapOfThisProcess()
{
    const struct mallinfo2 heap = mallinfo2();
    return {.Reserved = heap.arena + heap.hblkhd, .Allocated = heap.uordblks + heap.hblkhd};
}

Device Device::OfThisMachine()
{
    SDL_version sdl;
    SDL_GetVersion(&sdl);
    const std::string card = "/sys/class/drm/card0/device/";
    return {
        .Language = PreferredLanguage(),
        .PlatformName = SDL_GetPlatform(),
        .SystemText = DescribeSystem(),
        .EngineText = fmt::format("SDL {}.{}.{}", sdl.major, sdl.minor, sdl.patch),
        .Model = FirstLineOf("/sys/class/dmi/id/product_name"),
        .HostName = NameOfHost(),
        .Type = "Desktop",
        .Id = ReadMachineId(),
        .GraphicsId = FirstLineOf(card + "device"),
        .GraphicsVendorId = FirstLineOf(card + "vendor"),
        .GraphicsMemoryMegabytes =
            static_cast<int>(std::atoll(FirstLineOf(card + "mem_info_vram_total").c_str()) >> 20),
        .MemoryMegabytes = SDL_GetSystemRAM(),
        .ProcessorCount = SDL_GetCPUCount(),
        .ProcessorName = ReadProcessorName(),
        .Opener = &OpenWithDesktop,
    };
}

SystemLanguage LanguageOfLocale(std::string_view language, std::string_view country)
{
    using enum SystemLanguage;
    if (language == "zh") {
        if (country.empty())
            return Chinese;
        return country == "TW" || country == "HK" || country == "MO" ? ChineseTraditional : ChineseSimplified;
    }

    static constexpr std::pair<std::string_view, SystemLanguage> Codes[] = {{"en", English}, {"fr", French},
        {"de", German}, {"id", Indonesian}, {"it", Italian}, {"ja", Japanese}, {"ko", Korean}, {"pt", Portuguese},
        {"ru", Russian}, {"es", Spanish}};
    for (const auto& [code, named] : Codes) {
        if (code == language)
            return named;
    }
    return Unknown;
}

} // namespace Platform
