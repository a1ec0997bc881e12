#pragma once

#include "shell/page/OpenPage.h"

// Ways that my page and the menu have in common.

/// Fetches the presents, and opens their box.
Task<> OpenPresentBox();

/// The love page of the member who was chosen last; of the default one when he is no longer there.
void OpenLastLoveMemberPage(const PageOptions& options = {});
