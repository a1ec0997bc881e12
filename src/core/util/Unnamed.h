#pragma once

/// Stands in place of a name where an object only has to be there, such as one that makes something known:
///     const Verb UNNAMED[]{{"shake", Shake}};
/// Names that are made up for these would clash with those of other files in the same batch.
#define UNNAMED UNNAMED_NUMBER(__COUNTER__)
#define UNNAMED_NUMBER(number) UNNAMED_JOIN(number)
#define UNNAMED_JOIN(number) unnamed##number
