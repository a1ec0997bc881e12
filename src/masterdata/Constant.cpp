/*
 * Fetches constants from their master table: by id through a getter for the type, by name through
 * Require and then AsInt.
 */
#include "masterdata/Constant.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"

int Constant::Int(int id)
{
    return Master<ConstantMasterAccessor>().GetIntValue(id);
}

int Constant::Int(const char* name)
{
    return Master<ConstantMasterAccessor>().Require(name).AsInt();
}

float Constant::Float(int id)
{
    return Master<ConstantMasterAccessor>().GetFloatValue(id);
}

std::string Constant::Text(int id)
{
    return Master<ConstantMasterAccessor>().GetStrValue(id);
}
