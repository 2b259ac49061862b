#pragma once

#include "platform/core/Enums.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <string>
#include <string_view>

namespace Platform {

NAMED_ENUM(SystemLanguage, int, Unknown, Chinese, ChineseSimplified, ChineseTraditional, English, French, German,
    Indonesian, Italian, Japanese, Korean, Portuguese, Russian, Spanish);

/// What the game may know about the machine. As constructed it is the headless one, and a test may change any of it.
struct Device {
    SystemLanguage Language = SystemLanguage::English;
    std::string ProductName = "Sunny Terminal";
    std::string Version; // the game's; the launch fills it in
    std::string CompanyName = "Sunny Terminal Games";
    std::string ApplicationId = "games.sunnyterminal.airport";
    std::string PlatformName = "Headless";
    std::string SystemText = "Headless";
    std::string EngineText; // the library that opens windows and reads input
    std::string Model, HostName, Type, Id; // of the machine; empty where it doesn't tell, as with its first card:
    std::string GraphicsId, GraphicsVendorId;
    int GraphicsMemoryMegabytes = 0;
    int ScreenWidth = 1080; // pixels; the window keeps both up to date
    int ScreenHeight = 2340;
    int MemoryMegabytes = 0;
    int ProcessorCount = 1;
    std::string ProcessorName;
    std::string GraphicsName, GraphicsVersion, GraphicsVendor; // filled in by whoever opens the graphics device,
    float Dpi = 0; // like this

    /// Hands a checked address to the system's browser or mail program. Headless there is none.
    std::function<Task<bool>(std::string address)> Opener;

    /// Opens an http, https or mailto address, without a shell. False: refused, or nothing could open it. The answer
    /// may take as long as the program runs.
    Task<bool> OpenAddress(std::string address) const;

    struct Heap {
        size_t Reserved = 0, Allocated = 0; // bytes
    };
    static Heap HeapOfThisProcess();

    static Device OfThisMachine();
};

/// Reads an ISO language code such as "zh", with its country such as "TW" (may be empty).
SystemLanguage LanguageOfLocale(std::string_view language, std::string_view country);

} // namespace Platform
