/*
 * Moves its node directly under the root of the tree.
 */
#include "shell/start/YarboUniqueObject.h"

#include "engine/base/ComponentClass.h"

COMPONENT(YarboUniqueObject)

void YarboUniqueObject::OnAwake()
{
    GetNode().SetParent(Tree::Root());
}
