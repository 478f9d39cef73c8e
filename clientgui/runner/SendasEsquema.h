#pragma once

#include <QCoreApplication>
#include <QList>
#include <QString>

class ZCMapObjeto;
class ZCProcesadorLista;

/// The ways from a list of records to those of another table, through the links of the tables that a schema shows.
class SendasEsquema
{
    Q_DECLARE_TR_FUNCTIONS(SendasEsquema)
public:
    /// Link fields and plural links, in the order travelled.
    using Senda = QList<const ZCMapObjeto*>;

    SendasEsquema(const ZCMapObjeto* esquema, ZCProcesadorLista& desde) : m_esquema(esquema), m_desde(desde) {}

    /// The shortest first; among equals, in the order of the tables' links.
    QList<Senda> Busca(const ZCMapObjeto* hasta) const;
    /// As a sentence, from the records reached back to those at hand.
    QString Describe(const Senda&) const;
    /// From the records at hand on, to title what shows those reached.
    QString GetNombre(const Senda&) const;
    /// The records reached, for the object that the schema assigns to their table. The caller's; null when there is no
    /// such way.
    ZCProcesadorLista* Recorre(const Senda&) const;

private:
    bool DeUnaFicha(const Senda&) const;

    const ZCMapObjeto* const m_esquema;
    ZCProcesadorLista& m_desde;
};
