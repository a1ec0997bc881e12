#include "OwnProcess.h"

#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

bool InOwnProcess(const std::function<void()>& play)
{
    std::cout.flush();
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0)
    {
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
        std::exit(result);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status))
        std::cerr << "the game ended by signal " << WTERMSIG(status) << '\n';
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}
