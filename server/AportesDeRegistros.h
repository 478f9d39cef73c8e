#pragma once

#include "core/records/Totales.h"
#include "core/records/ZCTabladir.h"

#include <map>
#include <memory>

class ZCAccesoDatos;
class ZCServerFicha;

/// What records add to the totals of their masters, or set there, worked out anew by the loaded boxes.
class AportesDeRegistros
{
public:
    using PorMaestro = QHash<zdir, ZCDecimal>; ///< as GetAporte has it

    AportesDeRegistros(ZCAccesoDatos&, const QVector<Sumando>&);
    ~AportesDeRegistros();

    /// Of all records. Who asks for it waits.
    void SumaTodos();
    /// Of one record, with these contents; or takes it away.
    void Suma(const ZCMapObjeto* tabla, zdir n, const QByteArray& bytes, bool quita = false);

    /// By total. What could not be computed has added nothing, and the log names it.
    QHash<const ZCMapObjeto*, PorMaestro>& Get() { return m_sumas; }
    /// What the last one has set, by field.
    QHash<zdir, ZCDato> GetPuestos(const ZCMapObjeto* campo) const { return m_puestos.value(campo); }

private:
    struct Tabla;
    void Suma(Tabla&, bool quita);
    zdir GetMaestro(ZCServerFicha&, const Sumando&);

    ZCAccesoDatos& m_acceso;
    std::map<const ZCMapObjeto*, std::unique_ptr<Tabla>> m_tablas;
    QHash<const ZCMapObjeto*, PorMaestro> m_sumas;
    QHash<const ZCMapObjeto*, QHash<zdir, ZCDato>> m_puestos;
    QHash<const ZCMapObjeto*, QHash<QByteArray, zdir>> m_maestros; ///< by link, and what the record has there
    QSet<const ZCMapObjeto*> m_fallidos;                           ///< components that have been told
};
