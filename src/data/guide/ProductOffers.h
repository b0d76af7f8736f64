// How each kind of product becomes an offer.
#pragma once

#include "data/guide/ShopOffers.h"

namespace data::rt {

ShopOffer IngotOffer(ShopProduct<Master::BillingItemRecord> const& product);
ShopOffer PackOffer(ShopProduct<Master::ShopPackProductRecord> const& pack);
ShopOffer UtilityOffer(ShopProduct<Master::ShopUtilityProductRecord> const& product);
ShopOffer MoneyOffer(ShopProduct<Master::ShopMoneyProductRecord> const& product);
ShopOffer PassOffer(ShopSubscription const& pass);

constexpr std::string_view SoldOut = "売り切れ";

/// The path of a picture that lies.
std::string MerchandiseBanner(std::string_view name);

}
