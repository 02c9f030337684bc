#include "Kiln/base/Log.h"
#include "Kiln/engine/Clock.h"
#include "Kiln/http/TestCertificate.h"
#include "TlsServer.h"

#include <cstdio>
#include <exception>
#include <iostream>

// The game's server on this machine: backend FOLDER [PORT]. Lines that are typed go to StandIn::Tell.
int main(int count, char** words) {
    if (count < 2) {
        std::fprintf(stderr, "Usage: backend FOLDER [PORT]\n");
        return 1;
    }
    try {
        Backend::StandIn standIn(words[1], Kiln::TimeSource::System());
        const TestCertificate certificate;
        const Backend::TlsServer server(standIn, certificate, count > 2 ? std::stoi(words[2]) : 8443);
        std::printf("To play with it: KestrunProductionServerHost=localhost:%d SSL_CERT_FILE=%s ./play\n",
                    server.Port(), certificate.File().c_str());
        for (std::string line; std::getline(std::cin, line);)
            Kiln::RunSafely(line, [&] { standIn.Tell(line); });
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
