#pragma once

#include <QString>
#include <QVector>

/// Puts new names in place of old ones, all pairs in one pass and the longest old name first: what has been put in is
/// not changed again. A pair with an empty side changes nothing.
class AdaptaNombres
{
public:
    AdaptaNombres() = default;
    AdaptaNombres(const QString& viejo, const QString& nuevo) { Anade(viejo, nuevo); }

    void Anade(const QString& viejo, const QString& nuevo);

    /// In an identifier, written in the same way: CLI in A_CLI_CLI and XCLI, but not in CLIX. True when it was found.
    bool CambiaId(QString& id) const;
    /// Whole words in what people read, in capitals or small letters as they stand there. True when it was found.
    bool CambiaNombre(QString& nombre) const;

private:
    struct Par
    {
        QString viejo;
        QString nuevo;
    };
    template<class Vale, class Nuevo>
    bool Cambia(QString& texto, Qt::CaseSensitivity, Vale vale, Nuevo nuevo) const;

    QVector<Par> m_pares; ///< the longest old name first
};
