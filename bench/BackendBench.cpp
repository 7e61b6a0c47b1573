// How fast the backend reads over HTTP with eight connections, and what a durable save costs beside the bare
// commit of the same bytes.
#include "backend/Database.h"
#include "backend/RemoteConnection.h"
#include "backend/Server.h"
#include "backend/Service.h"

#include <benchmark/benchmark.h>

#include <atomic>
#include <thread>

namespace {

using namespace Backend;

struct DataFile
{
    explicit DataFile(const std::string& name) : folder(std::filesystem::temp_directory_path() / name)
    {
        // A run that was cut short may have left its folder, and a new one has to start without
        // old data.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directory(folder);
    }
    ~DataFile() { std::filesystem::remove_all(folder); }

    std::filesystem::path folder;
    // Built from folder, so it has to stay declared after it.
    std::filesystem::path file = folder / "backend.db";
};

// Four values of 3000 letters, 12000 in all. The letter follows the number, c for 2 and d for 3,
// so two saves in a row differ.
UpdatePlayerDataRequest MakeSave(int number)
{
    UpdatePlayerDataRequest save;
    for (const char* key : {"save_1", "save_2", "save_3", "save_4"})
        save.values[key] = std::string(3000, char('a' + number % 26));
    return save;
}

std::string SignIn(const auto& send)
{
    Reply reply = SignedIn();
    send(Call{{}, 1, SignInWithDeviceRequest{"phone", true}}, reply);
    return std::get<SignedIn>(reply).sessionTicket;
}

void ReadPlayerDataOverHttp(benchmark::State& state)
{
    // The library runs this function on eight threads at once, so what they share is static.
    // Thread 0 alone makes and clears it.
    static std::unique_ptr<DataFile> data;
    static std::unique_ptr<Server> server;
    // Doubles as the signal: it stays 0 until the server has started, and the other threads wait
    // for that before they connect.
    static std::atomic<int> port;
    if (state.thread_index() == 0) {
        data = std::make_unique<DataFile>("backend-bench-http");
        server = std::make_unique<Server>(data->file);
        port = server->Start("127.0.0.1", 0);
    }
    while (port == 0)
        std::this_thread::yield();
    {
        // Lives in a block of its own, so thread 0 has closed its connection before it takes the
        // server down.
        RemoteConnection connection("http://127.0.0.1:" + std::to_string(port));
        const auto send = [&](const Call& call, Reply& reply) { return connection.Send(call, reply); };
        const std::string ticket = SignIn(send);
        Reply none;
        send({ticket, 2, UpdatePlayerDataRequest{{{"device_id", "phone"}}, {}}}, none);
        for (auto _ : state) {
            Reply reply = DataEntries();
            if (!send({ticket, 3, GetPlayerDataRequest{}}, reply).Succeeded())
                state.SkipWithError("no answer");
        }
        state.SetItemsProcessed(state.iterations());
    }
    if (state.thread_index() == 0) {
        // Back to 0, or the threads of the next run would not wait for the new server. The server
        // goes before the folder that holds its file.
        port = 0;
        server.reset();
        data.reset();
    }
}
BENCHMARK(ReadPlayerDataOverHttp)->Threads(8)->UseRealTime()->MinTime(2);

void SaveDurably(benchmark::State& state)
{
    const DataFile data("backend-bench-save");
    Service service(data.file);
    const std::string ticket =
        SignIn([&](const Call& call, Reply& reply) { return service.Answer(call, reply); });
    // Sign-in took number 1, so the first save goes out as 2.
    int number = 1;
    for (auto _ : state) {
        Reply reply;
        ++number;
        if (!service.Answer({ticket, number, MakeSave(number)}, reply).Succeeded())
            state.SkipWithError("not saved");
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(SaveDurably)->UseRealTime()->MinTime(1);

void CommitTheSameBytes(benchmark::State& state)
{
    const DataFile data("backend-bench-commit");
    Database database(data.file);
    database.Run("CREATE TABLE saves (id INTEGER PRIMARY KEY, value TEXT)");
    int number = 1;
    for (auto _ : state) {
        ++number;
        // As many letters as the four values of MakeSave together. Row 1 is replaced each time, so
        // the table keeps a single row.
        const std::string save(12000, char('a' + number % 26));
        Transaction change(database);
        database.Change("INSERT OR REPLACE INTO saves VALUES (1, ?)", save);
        change.Commit();
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(CommitTheSameBytes)->UseRealTime()->MinTime(1);

} // namespace
