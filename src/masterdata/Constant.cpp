#include "masterdata/Constant.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"

int Constant::Int(const char* name)
{
    return Master<ConstantMasterAccessor>().Require(name).AsInt();
}

float Constant::Float(const char* name)
{
    return Master<ConstantMasterAccessor>().Require(name).AsFloat();
}

std::string Constant::Text(const char* name)
{
    return Master<ConstantMasterAccessor>().GetStrValue(name);
}
