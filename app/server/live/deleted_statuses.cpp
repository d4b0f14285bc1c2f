#include "server/live/deleted_statuses.h"
#include "core/storage/pref_utils.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"

static void status_delete_handle(const UserStoryModel &deleted)
{
    const auto isDeleted = [&](const UserStoryModel &story) { return story.id == deleted.id; };
    if (liveChannel->stories.removeIf(isDeleted)) Q_EMIT liveChannel->changed();
}

QCoro::Task<bool> syncDeletedStatuses()
{
    const int session = Session::number();
    for (bool hasMore = true; hasMore;) {
        const QString cursor = PrefUtils::getLastStatusDeleteSyncCursor();
        const QJsonObject question{{"id", liveChannel->userId()}, {"cursor", cursor}};
        const QJsonValue answer = co_await liveChannel->socket()->ask("status:deleted_sync", question);
        if (session != Session::number() || answer["success"] != true) co_return false;

        for (const UserStoryModel &deleted : reading::value<QList<UserStoryModel>>(answer["rows"]))
            status_delete_handle(deleted);
        const QString next = reading::value<QString>(answer["nextCursor"]);
        const bool moves = !answer["rows"].toArray().isEmpty() && !next.isEmpty() && next != cursor;
        if (moves) PrefUtils::setLastStatusDeleteSyncCursor(next);
        hasMore = moves && answer["hasMore"] == true;
    }
    co_return true;
}
