#include "devgui/editors/undo/ZCUndoCommandProyecto.h"

#include "basegui/app/ZCView.h"
#include "core/model/Marcas.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"

#include <QAction>
#include <QCoreApplication>
#include <QDataStream>
#include <QSet>

/// Main objects that came or went, with their streams one after another.
struct ZCUndoCommandProyecto::Objetos
{
    QList<ZCIdentificadorTotal> ids;
    QByteArray datos;

    void Anade(ZCMapObjeto* objeto)
    {
        AseguraMarcas(objeto);
        ids.append(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()));
        QDataStream s(&datos, QIODevice::Append);
        s.setVersion(QDataStream::Qt_5_4);
        objeto->SaveBinary(s);
        GuardaMarcas(s, objeto);
    }

    void Crea(ZCMapCaja* caja) const
    {
        QDataStream s(datos);
        s.setVersion(QDataStream::Qt_5_4);
        for (const ZCIdentificadorTotal& total : ids) {
            ZCMapObjeto* objeto = caja->LoadBinaryNewObjeto(total.GetTipo(), s);
            if (!objeto)
                return;
            LeeMarcas(s, objeto);
        }
    }

    /// Takes new pictures first: what the objects have become comes back with them. What has gone is passed over.
    void Borra(ZCMapCaja* caja)
    {
        const QList<ZCMapObjeto*> objetos = Fotografia(caja);
        for (ZCMapObjeto* objeto : objetos)
            caja->DeleteObjeto(objeto);
    }

    QList<ZCMapObjeto*> Fotografia(const ZCMapCaja* caja)
    {
        const QList<ZCMapObjeto*> objetos = GetPresentes(caja);
        ids.clear();
        datos.clear();
        for (ZCMapObjeto* objeto : objetos)
            Anade(objeto);
        return objetos;
    }

    QList<ZCMapObjeto*> GetPresentes(const ZCMapCaja* caja) const
    {
        QList<ZCMapObjeto*> objetos;
        for (const ZCIdentificadorTotal& total : ids) {
            QString suya;
            ZCIdentificadorPrimario id;
            total.Partir(suya, id);
            if (ZCMapObjeto* objeto = caja->GetObjeto(total.GetTipo(), id))
                objetos.append(objeto);
        }
        return objetos;
    }

    QList<EMITipoMapObjeto> GetTipos() const
    {
        QList<EMITipoMapObjeto> kinds;
        for (const ZCIdentificadorTotal& total : ids)
            kinds.append(total.GetTipo());
        return kinds;
    }

    void Renombra(EMITipoMapObjeto kind, const ZCIdentificadorRef& vieja, const ZCIdentificadorRef& nueva)
    {
        for (ZCIdentificadorTotal& total : ids)
            if (total == ZCIdentificadorTotal(kind, vieja))
                total = ZCIdentificadorTotal(kind, nueva);
    }
};

// Folders

namespace {

QByteArray DatosCarpetas(const ZCProyectoCarpeta& carpeta)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    carpeta.SaveBinary(s);
    return datos;
}

using Entradas = QSet<QPair<int, ZCIdentificadorPrimario>>;

/// Leaves only the first entry of each object that exists, and names them all in `entradas`.
void Limpia(ZCProyectoCarpeta& carpeta, const ZCMapCaja* caja, Entradas& entradas)
{
    for (int i = 0; i < carpeta.count();) {
        ZCProyectoItem* item = carpeta.GetItem(i);
        const auto entrada = qMakePair(int(item->GetTipo()), item->GetIdentificador());
        if (item->EsCarpeta()) {
            Limpia(*static_cast<ZCProyectoCarpeta*>(item), caja, entradas);
        } else if (entradas.contains(entrada) || !caja->GetObjeto(item->GetTipo(), item->GetIdentificador())) {
            carpeta.DeleteItem(i);
            continue;
        } else {
            entradas.insert(entrada);
        }
        ++i;
    }
}

/// Files what only `ahora` knows in the folder that is called like the one there.
void Completa(ZCProyectoCarpeta& carpeta, const ZCProyectoCarpeta& ahora, const Entradas& entradas)
{
    for (int i = 0; i < ahora.count(); ++i) {
        const ZCProyectoItem* item = ahora.GetItem(i);
        if (!item->EsCarpeta()) {
            if (!entradas.contains({int(item->GetTipo()), item->GetIdentificador()}))
                *carpeta.InsertNewItem(i) = *item;
            continue;
        }
        const auto* suya = static_cast<const ZCProyectoCarpeta*>(item);
        ZCProyectoCarpeta* igual = &carpeta;
        for (int j = 0; j < carpeta.count() && igual == &carpeta; ++j)
            if (ZCProyectoItem* otra = carpeta.GetItem(j);
                otra->EsCarpeta() && static_cast<ZCProyectoCarpeta*>(otra)->GetTitulo() == suya->GetTitulo())
                igual = static_cast<ZCProyectoCarpeta*>(otra);
        Completa(*igual, *suya, entradas);
    }
}

} // namespace

static QString TextoCambioCaja(const ZCMapCaja* caja, int cambio)
{
    static const char* const textos[] = {QT_TRANSLATE_NOOP("QObject", "Crear objeto(s) en %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Borrar objeto(s) de %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Mover objeto de %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Modificar carpeta de %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Mover carpeta de %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Cortar en %1"),
                                         QT_TRANSLATE_NOOP("QObject", "Pegar en %1")};
    return cambio < 0 || cambio > ZCUndoCommandProyecto::cambioPegar
               ? QString()
               : QCoreApplication::translate("QObject", textos[cambio]).arg(caja->GetNombre());
}

ZCUndoCommandProyecto::ZCUndoCommandProyecto(ZCMapCaja* caja, const QString& texto, QUndoCommand* parent)
    : ZCUndoCommand(texto, parent)
{
    Init(caja);
}

ZCUndoCommandProyecto::ZCUndoCommandProyecto(ZCMapCaja* caja, const QAction* accion, QUndoCommand* parent)
    : ZCUndoCommandProyecto(caja, accion->text(), parent)
{
}

ZCUndoCommandProyecto::ZCUndoCommandProyecto(ZCMapCaja* caja, int cambio, QUndoCommand* parent)
    : ZCUndoCommandProyecto(caja, TextoCambioCaja(caja, cambio), parent)
{
}

ZCUndoCommandProyecto::~ZCUndoCommandProyecto() = default;

void ZCUndoCommandProyecto::Init(ZCMapCaja* caja)
{
    m_caja = caja;
    m_antes = std::make_unique<ZCProyectoCarpeta>(caja->GetProyecto());
}

void ZCUndoCommandProyecto::AddMOBorrados(const QList<ZCMapObjeto*>& objetos)
{
    if (!m_borrados)
        m_borrados = std::make_unique<Objetos>();
    for (ZCMapObjeto* objeto : objetos)
        m_borrados->Anade(objeto);
}

void ZCUndoCommandProyecto::AddMOCreados(const QList<ZCMapObjeto*>& objetos)
{
    if (!m_creados)
        m_creados = std::make_unique<Objetos>();
    for (ZCMapObjeto* objeto : objetos)
        m_creados->Anade(objeto);
}

void ZCUndoCommandProyecto::FotografiaDespues()
{
    if (!m_caja) {
        setObsolete(true);
        return;
    }
    m_despues = std::make_unique<ZCProyectoCarpeta>(m_caja->GetProyecto());
    if (m_creados)
        m_creados->Fotografia(m_caja); // they have been filled since
}

bool ZCUndoCommandProyecto::HaCambiadoAlgo() const
{
    return !m_caja || (m_borrados && !m_borrados->ids.isEmpty()) || (m_creados && !m_creados->ids.isEmpty()) ||
           DatosCarpetas(*m_antes) != DatosCarpetas(m_caja->GetProyecto());
}

void ZCUndoCommandProyecto::OnRenombrado(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& viejo)
{
    if (!m_caja || objeto->GetContenedor() != m_caja)
        return;
    const EMITipoMapObjeto kind = objeto->GetTipo();
    const ZCIdentificadorRef nueva = objeto->GetFullID();
    ZCIdentificadorRef vieja;
    vieja.Componer(m_caja->GetIdentificador(), viejo);
    for (const auto& carpetas : {m_antes.get(), m_despues.get()})
        if (carpetas)
            carpetas->OnChangeIDMapObjeto(kind, viejo, objeto->GetIdentificador());
    for (Objetos* objetos : {m_borrados.get(), m_creados.get()})
        if (objetos)
            objetos->Renombra(kind, vieja, nueva);
}

void ZCUndoCommandProyecto::OnRenombrando(const ZCMapObjeto*, const QByteArray& viejo,
                                          const AvisosRenombre::Cambia& cambia)
{
    // Those that are there are pictured anew before they go.
    for (Objetos* objetos : {m_borrados.get(), m_creados.get()})
        if (m_caja && objetos && objetos->GetPresentes(m_caja).isEmpty())
            Renombra(objetos->datos, objetos->GetTipos(), nullptr, viejo, cambia);
}

/// As they were; but each object has its entry, and each entry its object.
void ZCUndoCommandProyecto::PonCarpetas(const ZCProyectoCarpeta& carpetas)
{
    ZCProyectoCarpeta ahora(m_caja->GetProyecto());
    Entradas deAhora, entradas;
    Limpia(ahora, m_caja, deAhora);
    m_caja->SetCarpetaActual(nullptr); // the root, whatever becomes of the others
    m_caja->GetProyecto() = carpetas;
    Limpia(m_caja->GetProyecto(), m_caja, entradas);
    Completa(m_caja->GetProyecto(), ahora, entradas);
    m_caja->SetModified();
    m_caja->AseguraAllObjetosEnProyecto();
}

ZCUndoCommand::EResultado ZCUndoCommandProyecto::Restaura(bool antes)
{
    if (!m_caja)
        return resultadoCaducado;
    if (!SePuedeEditar(m_caja, true))
        return resultadoRechazado;
    (antes ? m_despues : m_antes) = std::make_unique<ZCProyectoCarpeta>(m_caja->GetProyecto());
    ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, m_caja.data(),
                           m_borrados ? &m_borrados->ids : nullptr, m_creados ? &m_creados->ids : nullptr, nullptr,
                           nullptr, nullptr);
    Objetos* const objetos = m_borrados ? m_borrados.get() : m_creados.get();
    if (objetos && antes == bool(m_borrados))
        objetos->Crea(m_caja);
    else if (objetos)
        objetos->Borra(m_caja);
    PonCarpetas(antes ? *m_antes : *m_despues);
    // They are derived from all tables.
    if (objetos && objetos->GetTipos().contains(moTabla))
        GetEstibador()->ReinitHistoricos();
    Restaurado();
    ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, m_caja.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    return resultadoHecho;
}
