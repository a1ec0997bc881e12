/*
 * Finds out whether the game gets over failing requests. The journeys are first played
 * undisturbed, unless their notes are there already, and the notes say which requests each one
 * sent and how long it took. Cases picks one journey for each path and pairs it with the faults,
 * and every pair becomes a Trial of its own. Notes are files, so they can also come from an
 * earlier PlayAndNote.
 */
#include "Sweep.h"

#include "Notes.h"
#include "OwnProcess.h"
#include "Trial.h"

#include <fnmatch.h>
#include <iostream>
#include <numeric>

namespace
{

// Cases gives files only the first two, so those that need no result from the server have to stay
// in front.
constexpr Fault faults[]{
    {.name = "no-network", .reachesServer = false}, {.name = "cut-off"},
    {.name = "600001", .result = 600001},           {.name = "100001", .result = 100001},
    {.name = "200001", .result = 200001},
};

// Points into the courses and the faults, so the courses must stay unchanged while cases are in
// use.
struct Case
{
    std::size_t script;
    const Course::Request* request;
    const Fault* fault;
};

std::string NameOf(const std::string& script)
{
    return std::filesystem::path(script).stem();
}

std::string NotesOf(const std::string& script, const std::string& folder)
{
    return folder + "/" + NameOf(script) + ".json";
}

std::vector<Case> Cases(const std::vector<Course>& courses, const SweepOptions& sweep)
{
    // Two faults get in each other's way, so a journey without any goes first.
    const auto length = [&](std::size_t i) { return std::pair(courses[i].hasOwnFaults, courses[i].frames); };
    std::map<std::string, Case> shortest;
    for (std::size_t i = 0; i < courses.size(); ++i)
        for (const Course::Request& request : courses[i].requests)
            if (const auto known = shortest.find(request.path);
                known == shortest.end() || length(i) < length(known->second.script))
                shortest[request.path] = {i, &request};

    std::vector<Case> cases;
    for (const auto& [path, way] : shortest)
    {
        if (fnmatch(sweep.path.c_str(), path.c_str(), 0) != 0)
            continue;
        const std::size_t ways = path.starts_with("api/") ? std::size(faults) : 2; // files are not refused
        // By the path alone, so that a new one does not change the faults of the others.
        const std::size_t one = std::accumulate(path.begin(), path.end(), std::size_t(0)) % ways;
        for (std::size_t i = 0; i < ways; ++i)
            if (!sweep.isShort || i == one)
                cases.push_back({way.script, way.request, &faults[i]});
    }
    return cases;
}

} // namespace

bool PlayAndNote(const std::string& script, const std::string& folder, const Journey::Options& options)
{
    const auto course = Trial(script, NameOf(script), options).Undisturbed();
    std::filesystem::create_directories(folder);
    // A failed journey leaves no notes, since its requests would be no measure for a trial.
    if (course)
        WriteNotes(NotesOf(script, folder), *course);
    return course.has_value();
}

bool Sweep(const std::vector<std::string>& scripts, const SweepOptions& sweep, Journey::Options options)
{
    options.out += "/sweep";
    options.takesPictures = false;
    // Nothing of an earlier sweep may stay, or its folders would look like failures of this one.
    std::filesystem::remove_all(options.out);
    std::filesystem::create_directories(options.out);

    int failed = 0;
    if (sweep.notes.empty())
        failed = RunAll(scripts, sweep.jobs, options.out,
                        [&](std::size_t i) { return PlayAndNote(scripts[i], options.out, options); });
    std::vector<Course> courses;
    for (const std::string& script : scripts)
    {
        const std::string notes = NotesOf(script, sweep.notes.empty() ? options.out : sweep.notes);
        if (!sweep.notes.empty() && !std::filesystem::exists(notes))
            throw std::runtime_error(script + " has left no notes");
        courses.push_back(ReadNotes<Course>(notes));
    }

    const std::vector<Case> cases = Cases(courses, sweep);
    std::vector<std::string> titles;
    std::set<std::string> paths;
    for (const Case& each : cases)
    {
        titles.push_back(
            fmt::format("{} {}, in {}", each.request->path, each.fault->name, NameOf(scripts[each.script])));
        paths.insert(each.request->path);
    }
    failed += RunAll(titles, sweep.jobs, options.out,
                     [&](std::size_t i)
                     {
                         const auto& [script, request, fault] = cases[i];
                         // One script may serve several paths with the same fault; the index keeps
                         // their folders apart.
                         const std::string name = fmt::format("{}-{}-{}", NameOf(scripts[script]), i, fault->name);
                         const bool isGood =
                             Trial(scripts[script], name, options).Disturbed(courses[script], *request, *fault);
                         // Only the folders of failed trials are left to look into.
                         if (isGood)
                             std::filesystem::remove_all(options.out + "/" + name);
                         return isGood;
                     });

    for (const std::string& path : paths)
        std::cout << "  " << path << '\n';
    std::cout << fmt::format("sweep: {} faults at these {} paths, {} failed\n", cases.size(), paths.size(), failed);
    // Journeys that failed in the first round count as well, not only the faults.
    return failed == 0;
}
