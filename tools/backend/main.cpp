#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/ProgramFolder.h"
#include "Kiln/engine/Clock.h"
#include "Kiln/http/TestCertificate.h"
#include "TlsServer.h"

#include <csignal>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <iostream>
#include <thread>

// Passes typed lines to StandIn::Tell. Without input, as in the background, the server runs on.
static void ReadCommands(Backend::StandIn& standIn) {
    for (std::string line; std::getline(std::cin, line);)
        Kiln::RunSafely(line, [&] { standIn.Tell(line); });
}

// backend FOLDER [PORT]: the game's server, with its files in the folder. It publishes the campaigns and
// bundles from the game's assets.
int main(int count, char** words) {
    const std::string folder = count > 1 ? words[1] : "";
    if (count < 2 || count > 3 || folder.starts_with("-")) {
        std::fprintf(stderr, "Usage: backend FOLDER [PORT]\n"
                             "The game's server, with its files in that folder. Ctrl+C ends it.\n");
        return folder == "--help" ? 0 : 1;
    }
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr); // blocked in all threads, for sigwait below
    try {
        Kiln::ApplicationFacts::Current().assetsPath = Kiln::ProgramFolder() / "assets";
        std::filesystem::create_directories(folder);
        Backend::StandIn standIn(folder, Kiln::TimeSource::System());
        const TestCertificate certificate;
        const Backend::TlsServer server(standIn, certificate, count > 2 ? Kiln::Parse<int>(words[2]) : 8443);
        std::printf("To play with it: KestrunProductionServerHost=localhost:%d ContentHost=localhost:%d "
                    "SSL_CERT_FILE=%s ./play\n",
                    server.Port(), server.Port(), certificate.File().c_str());
        std::fflush(stdout);
        // Otherwise the reading thread holds the lock of stdin, for which the program waits before it ends.
        std::ios::sync_with_stdio(false);
        std::thread(ReadCommands, std::ref(standIn)).detach();
        int signal = 0;
        sigwait(&ends, &signal);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
