/*
 * Declares three ways to refill stamina: a shop purchase, currency and items. None has a hook or
 * an answer type of its own, so the results come only through what any answer may carry.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"

struct UserStaminaPostData : BaseYarboPostBody
{
    int shopStaminaId = 0;
    FIELDS(BaseYarboPostBody, shopStaminaId)
};

class ShopStaminaBuyRequest
    : public BaseYarboStandardRequest<"api/shop/stamina/buy", UserStaminaPostData, BaseYarboResponse>
{
};

/* Names a shop entry like UserStaminaPostData but adds a quantity. */
struct RecoveryCurrencyPost : BaseYarboPostBody
{
    int shopStaminaId = 0;
    int quantity = 0;
    FIELDS(BaseYarboPostBody, shopStaminaId, quantity)
};

class RecoveryUseCurrencyRequest
    : public BaseYarboStandardRequest<"api/stamina/recovery/currency", RecoveryCurrencyPost, BaseYarboResponse>
{
};

struct RecoveryUsePost : BaseYarboPostBody
{
    /* Names a recovery item and not a shop entry; the two kinds of id must not be mixed. */
    int recoveryId = 0;
    int quantity = 0;
    FIELDS(BaseYarboPostBody, recoveryId, quantity)
};

class RecoveryUseItemRequest
    : public BaseYarboStandardRequest<"api/stamina/recovery/item", RecoveryUsePost, BaseYarboResponse>
{
};
