/*
 * Asks the operating system for its list of network interfaces and looks for one that could carry
 * a request.
 */
#include "engine/net/Network.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "engine/core/System.h"
#include "engine/core/The.h"

namespace tallivar {

bool Network::IsReachable() const {
    if (The<System>().IsSimulated()) return simulatesReachable;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return true;  // unknown, so let the request find out
    bool isUp = false;
    for (const ifaddrs* one = all; one; one = one->ifa_next) isUp |= (one->ifa_flags & IFF_UP) && !(one->ifa_flags & IFF_LOOPBACK);
    // getifaddrs allocates the list, and the caller has to free it.
    freeifaddrs(all);
    return isUp;
}

}  // namespace tallivar
