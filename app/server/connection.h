#pragma once
#include <QCoroTask>

// Whether the internet can be reached.
class Connection {
public:
    static QCoro::Task<bool> CheckUserConnection();

    // Runs an operation when there is a connection. Without one it asks the user to try again, and gives
    // nothing when that is in vain:
    //
    //     const auto save = [this] { return saveBill(); };
    //     const std::optional<bool> saved = co_await Connection::callApiWithInternetCheck(save);
    template <typename Operation>
    static auto callApiWithInternetCheck(Operation operation)
        -> QCoro::Task<std::optional<typename std::invoke_result_t<Operation>::value_type>>
    {
        if (!co_await CheckUserConnection() && !co_await comesBack()) co_return std::nullopt;
        co_return co_await operation();
    }

private:
    static QCoro::Task<bool> comesBack();
};
