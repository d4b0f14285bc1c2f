#include "platform/spooling/system_spooler.h"
#include <memory>
#include <windows.h>
#include <winspool.h>

static PrintOutcome writeDocument(HANDLE printer, std::string_view bytes,
                                  const SystemSpooler::MayWrite &mayWrite)
{
    wchar_t name[] = L"Quorvan Receipt", type[] = L"RAW";
    DOC_INFO_1W document{name, nullptr, type};
    if (!StartDocPrinterW(printer, 1, reinterpret_cast<BYTE *>(&document))) return PrintOutcome::NotSent;

    StartPagePrinter(printer);
    while (!bytes.empty()) {
        if (!mayWrite()) {
            AbortPrinter(printer);
            return PrintOutcome::BrokeOff;
        }
        const auto size = static_cast<DWORD>(bytes.substr(0, SystemSpooler::pieceSize).size());
        DWORD written = 0;
        if (!WritePrinter(printer, const_cast<char *>(bytes.data()), size, &written) || written != size)
            break;
        bytes.remove_prefix(size);
    }
    EndPagePrinter(printer);
    EndDocPrinter(printer);
    return bytes.empty() ? PrintOutcome::HandedOver : PrintOutcome::BrokeOff;
}

class Win32Spooler : public SystemSpooler {
    std::vector<std::u16string> installedPrinters() const override
    {
        std::vector<BYTE> buffer;
        DWORD needed = 0, count = 0;
        // Level 4 is read from the registry; the others ask each printer's server.
        while (!EnumPrintersW(PRINTER_ENUM_LOCAL | PRINTER_ENUM_CONNECTIONS, nullptr, 4, buffer.data(),
                              static_cast<DWORD>(buffer.size()), &needed, &count)) {
            if (needed <= buffer.size()) return {};
            buffer.resize(needed);
        }
        std::vector<std::u16string> names;
        for (DWORD i = 0; i < count; ++i) {
            const std::wstring_view name =
                reinterpret_cast<const PRINTER_INFO_4W *>(buffer.data())[i].pPrinterName;
            names.emplace_back(name.begin(), name.end());
        }
        return names;
    }

    PrintOutcome printRaw(const std::u16string &printer, std::string_view bytes,
                          const MayWrite &mayWrite) const override
    {
        std::wstring name(printer.begin(), printer.end());
        HANDLE handle = nullptr;
        if (name.empty() || !OpenPrinterW(name.data(), &handle, nullptr)) return PrintOutcome::NotSent;
        const std::unique_ptr<void, decltype(&ClosePrinter)> opened(handle, ClosePrinter);
        return writeDocument(handle, bytes, mayWrite);
    }
};

SystemSpooler *makeSystemSpooler()
{
    return new Win32Spooler;
}
