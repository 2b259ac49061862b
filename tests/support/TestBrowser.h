#pragma once

#include "platform/host/Device.h"

#include <vector>

/// Opens every address that it is handed, from its making on, and notes it.
class TestBrowser {
public:
    explicit TestBrowser(Platform::Device& device)
    {
        device.Opener = [this](std::string address) { return Open(std::move(address)); };
    }
    TestBrowser(const TestBrowser&) = delete;

    const std::vector<std::string>& Opened() const { return _opened; }

private:
    Platform::Task<bool> Open(std::string address)
    {
        _opened.push_back(std::move(address));
        co_return true;
    }

    std::vector<std::string> _opened;
};
