/*
 * Swaps markers for start and end tags in place, one changer after the other, so a later changer
 * also searches the tags that earlier ones put in.
 */
#include "core/util/TagConvertUtil.h"

void TagConvertUtil::TagChanger::Replace(std::size_t foundIndex, std::string& origin)
{
    origin.replace(foundIndex, targetTag.size(), isFirst ? startTag : endTag);
    isFirst = !isFirst;
}

void TagConvertUtil::Convert(std::string& origin, std::vector<TagChanger>& changerList)
{
    for (TagChanger& changer : changerList)
        for (std::size_t at = origin.find(changer.targetTag); at != std::string::npos;
             at = origin.find(changer.targetTag, at + changer.targetTag.size()))
            changer.Replace(at, origin);
}
