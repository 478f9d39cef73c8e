#pragma once

#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"

#include <QElapsedTimer>
#include <QHash>
#include <QObject>
#include <QSet>
#include <QStringList>

/// Tells the user what the server has refused to read, so that nobody takes an empty list for all there is. Whatever
/// fails in one go is told in one message. What fails again when views look anew by themselves, or before the user has
/// asked for anything else, is no news; but it is for another view. One lives with each ClienteRun.
class LecturasRechazadas : public QObject
{
    Q_OBJECT
public:
    explicit LecturasRechazadas(QObject* padre);
    ~LecturasRechazadas() override;

    /// While it lives, this thread reads unasked (SinPedir).
    class Refresco
    {
    public:
        /// All views look anew.
        Refresco() : Refresco(0) {}
        /// A view fetches what it shows, or a run in the background what it needs: by a number of their own. Who has
        /// ordered the run hears of lost links all the same (SinPedir::Pedido).
        explicit Refresco(unsigned int quien);
        ~Refresco();
        Refresco(const Refresco&) = delete;
        Refresco& operator=(const Refresco&) = delete;

    private:
        const SinPedir m_sinPedir;
        const Lectura m_lectura;
        const Refresco* const m_fuera;
        const unsigned int m_quien;
        friend class LecturasRechazadas;
    };
    /// That nobody else has.
    static unsigned int NuevoNumero();
    /// How many letters have been typed so far. Whoever has typed on does not wait any more for what he had asked for.
    static unsigned int GetLetras();

    /// Of any thread, from a name that people know and the code of the protocol. Nothing without a ClienteRun.
    static void Anota(const QString& que, unsigned short codigo);

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override;

private:
    void Recibe(const QString& que, unsigned short codigo, bool pedida, unsigned int quien);
    void Avisa();

    unsigned int m_pulsaciones = 0; ///< by which something new may open or run
    struct Dicha
    {
        unsigned int pulsaciones; ///< before it was told
        QElapsedTimer ultima;     ///< since it has failed last
        QSet<unsigned int> quienes;
    };
    QHash<QString, Dicha> m_dichas;
    QHash<unsigned short, QStringList> m_porDecir;
};
