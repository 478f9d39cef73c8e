/*
 * Remembers, per thread, the box lists that servers have told while a solution is being opened,
 * and uses them to decide whether a copy on disk is still current. The outermost object holds the
 * lists and nested ones reach them through enCurso, so objects must be destroyed in the reverse
 * order of their making.
 */
#include "core/store/AperturaSolucion.h"

#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/CacheCajas.h"
#include "core/store/SesionSitio.h"
#include "core/values/ErroresZatp.h"

#include <QDataStream>

#include <algorithm>

static thread_local AperturaSolucion* enCurso = nullptr;

AperturaSolucion::AperturaSolucion() : m_fuera(enCurso)
{
    if (!enCurso)
        enCurso = this;
}

AperturaSolucion::~AperturaSolucion() { enCurso = m_fuera; }

AperturaSolucion::Lista* AperturaSolucion::GetLista(const ZCSitio& sitio) const
{
    const std::pair<QString, QString> quien(sitio.servidor, sitio.nombre);
    auto& listas = enCurso->m_listas;
    const auto it = listas.find(quien);
    if (it != listas.end())
        return &it->second;
    Lista lista;
    if (ConSesion(sitio.servidor, [&](const QString& enganche) {
            return RemotoDevSitioLoadDir(sitio.servidor, enganche, sitio.nombre, lista.puedeCrearCajas, lista.cajas);
        }) != ErrorZatp::OK)
        return nullptr;
    // Only a list that arrived is kept, so a failure is asked again. Map entries do not move, and
    // the pointer stays good when others are added.
    return &(listas[quien] = std::move(lista));
}

QByteArray AperturaSolucion::LeeCopia(const ZCSitio& sitio, const QString& id)
{
    const QByteArray copia = enCurso && !sitio.EsLocal() ? LeeProyectoDeCache(sitio.servidor, id) : QByteArray();
    // The server is asked only when there is a copy to compare.
    const Lista* lista = copia.isEmpty() ? nullptr : enCurso->GetLista(sitio);
    ZCMapCaja suya;
    QDataStream s(copia);
    if (!lista || !suya.LoadBinaryInfoDir(s) || !suya.GetFechaBuild().isValid())
        return {};
    const bool alDia = std::any_of(lista->cajas.begin(), lista->cajas.end(), [&](const auto& caja) {
        return caja->GetIdentificador() == id && caja->GetBuild() == suya.GetBuild() &&
               caja->GetFechaBuild() == suya.GetFechaBuild();
    });
    return alDia ? copia : QByteArray();
}
