/*
 * Forks the running program, plays a function in the child and turns its outcome into an exit
 * status, which the parent reads as good or failed. RunAll builds on this with a limited number of
 * children at once, each with its standard error in a file that is shown only on failure.
 */
#include "OwnProcess.h"

#include "core/corelib/FileUtil.h"

#include <csignal>
#include <iostream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{

pid_t Start(const std::function<void()>& play)
{
    // Text still in the buffers would be copied by the fork and printed twice.
    std::cout.flush();
    std::fflush(stdout);
    const pid_t child = fork();
    if (child < 0)
        throw std::runtime_error("no process can be started");
    if (child > 0)
        return child;

    prctl(PR_SET_PDEATHSIG, SIGKILL);
    int result = 0;
    try
    {
        play();
    }
    catch (const std::exception& error)
    {
        std::cerr << error.what() << '\n';
        result = 1;
    }
    std::cerr.flush();
    // The child must never return into the caller's code, which belongs to the parent.
    std::exit(result);
}

bool IsGood(int status)
{
    if (WIFSIGNALED(status))
        std::cerr << "the game ended by signal " << WTERMSIG(status) << '\n';
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

} // namespace

bool InOwnProcess(const std::function<void()>& play)
{
    int status = 0;
    waitpid(Start(play), &status, 0);
    return IsGood(status);
}

void InOwnProcesses(std::size_t count, int atOnce, const std::function<void(std::size_t)>& play,
                    const std::function<void(std::size_t, bool)>& ended)
{
    std::map<pid_t, std::size_t> running;
    for (std::size_t next = 0; next < count || !running.empty();)
    {
        // Fills up the free places before each wait; a limit of 0 or less counts as one, or
        // nothing would ever start.
        for (; next < count && std::ssize(running) < std::max(1, atOnce); ++next)
            running[Start([&] { play(next); })] = next;
        int status = 0;
        if (const auto done = running.extract(wait(&status)))
            ended(done.mapped(), IsGood(status));
    }
}

int RunAll(const std::vector<std::string>& titles, int jobs, const std::string& folder,
           const std::function<bool(std::size_t)>& run)
{
    const auto output = [&](std::size_t i) { return fmt::format("{}/output-{}.txt", folder, i); };
    int failed = 0;
    InOwnProcesses(
        titles.size(), jobs,
        [&](std::size_t i)
        {
            // The exception is what makes Start end the child with status 1.
            if (!std::freopen(output(i).c_str(), "w", stderr) || !run(i))
                throw std::runtime_error("");
        },
        [&](std::size_t i, bool isGood)
        {
            if (!isGood)
                std::cout << "FAILED " << titles[i] << '\n' << FileUtil::Read(output(i)) << std::flush;
            failed += !isGood;
            std::filesystem::remove(output(i));
        });
    return failed;
}
