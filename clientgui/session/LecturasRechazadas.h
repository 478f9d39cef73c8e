#pragma once

#include <QElapsedTimer>
#include <QHash>
#include <QObject>
#include <QStringList>

/// Tells the user what the server has refused to read, so that nobody takes an empty list for all there is. Whatever
/// fails in one go is told in one message. What fails again when views look anew by themselves, or before the user has
/// done anything else, is no news. One lives with each ClienteRun.
class LecturasRechazadas : public QObject
{
    Q_OBJECT
public:
    explicit LecturasRechazadas(QObject* padre);
    ~LecturasRechazadas() override;

    /// While it lives, this thread looks anew by itself.
    class Refresco
    {
    public:
        Refresco();
        ~Refresco();
        Refresco(const Refresco&) = delete;
        Refresco& operator=(const Refresco&) = delete;
    };

    /// Of any thread, from a name that people know and the code of the protocol. Nothing without a ClienteRun.
    static void Anota(const QString& que, unsigned short codigo);

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override;

private:
    void Recibe(const QString& que, unsigned short codigo, bool pedida);
    void Avisa();

    unsigned int m_pulsaciones = 0; ///< keys and buttons, but for those that close a message
    struct Dicha
    {
        unsigned int pulsaciones; ///< before it was told
        QElapsedTimer ultima;     ///< since it has failed last
    };
    QHash<QString, Dicha> m_dichas;
    QHash<unsigned short, QStringList> m_porDecir;
};
