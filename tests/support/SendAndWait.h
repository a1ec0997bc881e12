#pragma once

#include "engine/base/Http.h"

/// Blocks until the answer has come, so that no frame passes meanwhile. On any thread. One that was cut counts as none.
HttpResponse SendAndWait(const HttpRequest& request);
