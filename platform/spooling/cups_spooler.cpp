#include "platform/spooling/system_spooler.h"
#include <QLoggingCategory>
#include <QUrl>
#include <cups/cups.h>
#include <memory>

// The requests are written out, because the library's shorter calls also search the network for printers.

using Connection = std::unique_ptr<http_t, decltype(&httpClose)>;
using Message = std::unique_ptr<ipp_t, decltype(&ippDelete)>;

Q_LOGGING_CATEGORY(cups, "quorvan.transports.cups")

static Connection connectToServer()
{
    // The library would ask for a password on the terminal.
    cupsSetPasswordCB2(
        [](const char *, http_t *, const char *, const char *, void *) -> const char * { return nullptr; },
        nullptr);
    Connection server(
        httpConnect2(cupsServer(), ippPort(), nullptr, AF_UNSPEC, cupsEncryption(), 1, 5000, nullptr),
        httpClose);
    if (server)
        httpSetTimeout(server.get(), 30, nullptr, nullptr); // ends a thread that nobody waits for any more
    else
        qCInfo(cups) << "no server at" << cupsServer();
    return server;
}

static Message printRequest(const QByteArray &path)
{
    Message request(ippNewRequest(IPP_OP_PRINT_JOB), ippDelete);
    const auto add = [&](ipp_tag_t type, const char *name, const QByteArray &value) {
        ippAddString(request.get(), IPP_TAG_OPERATION, type, name, nullptr, value.constData());
    };
    add(IPP_TAG_URI, "printer-uri", "ipp://localhost" + path);
    add(IPP_TAG_NAME, "requesting-user-name", cupsUser());
    add(IPP_TAG_NAME, "job-name", "Quorvan Receipt");
    add(IPP_TAG_MIMETYPE, "document-format", CUPS_FORMAT_RAW);
    return request;
}

class CupsSpooler : public SystemSpooler {
    std::vector<std::u16string> installedPrinters() const override
    {
        const Connection server = connectToServer();
        if (!server) return {};
        ipp_t *request = ippNewRequest(IPP_OP_CUPS_GET_PRINTERS);
        ippAddString(request, IPP_TAG_OPERATION, IPP_TAG_KEYWORD, "requested-attributes", nullptr,
                     "printer-name");
        const Message reply(cupsDoRequest(server.get(), request, "/"), ippDelete);

        std::vector<std::u16string> names;
        for (ipp_attribute_t *name = ippFindAttribute(reply.get(), "printer-name", IPP_TAG_NAME); name;
             name = ippFindNextAttribute(reply.get(), "printer-name", IPP_TAG_NAME))
            names.push_back(QString::fromUtf8(ippGetString(name, 0, nullptr)).toStdU16String());
        return names;
    }

    // One request of a known length: the server queues all of it or nothing.
    PrintOutcome printRaw(const std::u16string &printer, std::string_view bytes,
                          const MayWrite &mayWrite) const override
    {
        const Connection server = connectToServer();
        if (!server || !mayWrite()) return PrintOutcome::NotSent;
        const QByteArray path = "/printers/" + QUrl::toPercentEncoding(QString::fromStdU16String(printer));
        const Message request = printRequest(path);

        http_status_t status = cupsSendRequest(server.get(), request.get(), path.constData(),
                                               ippLength(request.get()) + bytes.size());
        while (status == HTTP_STATUS_CONTINUE && !bytes.empty()) {
            if (!mayWrite()) return PrintOutcome::NotSent;
            const std::string_view piece = bytes.substr(0, pieceSize);
            status = cupsWriteRequestData(server.get(), piece.data(), piece.size());
            bytes.remove_prefix(piece.size());
        }
        const Message reply(bytes.empty() ? cupsGetResponse(server.get(), path.constData()) : nullptr,
                            ippDelete);
        if (reply && ippGetStatusCode(reply.get()) <= IPP_STATUS_OK_CONFLICTING)
            return PrintOutcome::HandedOver;

        qCWarning(cups) << path << "did not take the job:" << cupsLastErrorString();
        return reply || !bytes.empty() ? PrintOutcome::NotSent : PrintOutcome::BrokeOff;
    }
};

SystemSpooler *makeSystemSpooler()
{
    return new CupsSpooler;
}
