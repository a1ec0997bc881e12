/*
 * Turns a layout text into a live component below the root and offers the means to touch it and
 * read its labels. Show flattens the text together with the templates it uses, builds it once on
 * trial to collect errors, and then instantiates it. Log lines are gathered in a string for the
 * lifetime of the page.
 */
#pragma once

#include "core/corelib/FileUtil.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/Touch.h"
#include "tests/controls/Sounds.h"
#include "tests/support/SourcePath.h"

/// A page that shows the templates of assets/ui/, without their pictures.
struct TemplatePage : SoundingPage
{
    TemplatePage()
    {
        SetLogReceiver([this](LogLevel, std::string_view line) { log += fmt::format("{}\n", line); });
    }
    ~TemplatePage()
    {
        // Shut down first, while the log can still take lines. The receiver holds this page and
        // must be gone before the page is.
        Engine::ShutDown();
        SetLogReceiver({});
    }

    template<class T>
    T& Show(const std::string& text)
    {
        std::vector<std::string> errors;
        // The name "test" stands for the given text, and a path such as ui/gauge is read from
        // assets/ui/gauge.xml.
        const auto read = [&](const std::string& path)
        { return path == "test" ? text : FileUtil::Read(SourcePath("assets/" + path + ".xml")); };
        const Layout layout("test", Layout::Flatten("test", read, errors));
        layout.BuildStrictly(errors).DestroyNow();
        REQUIRE_MESSAGE(errors.empty(), errors.front());
        Node& node = layout.Instantiate(root);
        // A frame of zero length, so tests count their time from here.
        Engine::Step(0);
        return *node.GetInChildren<T>();
    }

    /// What a label below the component shows; "-" while it is hidden.
    static std::string Text(const Component& component, std::string_view name)
    {
        const Node& node = *component.GetNode().Find(name);
        return node.IsActiveInTree() ? node.Get<Label>()->GetText() : "-";
    }

    static void Hold(const Node& node, double seconds = 0.02)
    {
        Wait(0.25); // a button takes no second press at once
        Touch::Press(0, node.WorldPosition());
        Wait(seconds);
        // Released where the touch is now, which a node that moved meanwhile does not change.
        Touch::Release(0, Touch::Position());
        Wait(0.01);
    }

    std::string log;
};
