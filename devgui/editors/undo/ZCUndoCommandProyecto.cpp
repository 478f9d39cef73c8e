#include "devgui/editors/undo/ZCUndoCommandProyecto.h"

#include "basegui/app/ZCView.h"
#include "core/model/Marcas.h"
#include "devgui/editors/Edicion.h"

#include <QAction>
#include <QCoreApplication>
#include <QDataStream>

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
        QList<ZCMapObjeto*> objetos;
        for (const ZCIdentificadorTotal& total : qAsConst(ids)) {
            QString suya;
            ZCIdentificadorPrimario id;
            total.Partir(suya, id);
            if (ZCMapObjeto* objeto = caja->GetObjeto(total.GetTipo(), id))
                objetos.append(objeto);
        }
        ids.clear();
        datos.clear();
        for (ZCMapObjeto* objeto : qAsConst(objetos))
            Anade(objeto);
        return objetos;
    }
};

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

ZCUndoCommand::EResultado ZCUndoCommandProyecto::Restaura(bool antes)
{
    if (!m_caja)
        return resultadoCaducado;
    if (!SePuedeEditar(m_caja, true))
        return resultadoRechazado;
    ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, m_caja.data(),
                           m_borrados ? &m_borrados->ids : nullptr, m_creados ? &m_creados->ids : nullptr, nullptr,
                           nullptr, nullptr);
    if (m_borrados)
        antes ? m_borrados->Crea(m_caja) : m_borrados->Borra(m_caja);
    else if (m_creados)
        antes ? m_creados->Borra(m_caja) : m_creados->Crea(m_caja);
    m_caja->SetCarpetaActual(nullptr); // the root, whatever becomes of the others
    m_caja->GetProyecto() = antes ? *m_antes : *m_despues;
    m_caja->SetModified();
    m_caja->AseguraAllObjetosEnProyecto(); // those that have got another name since
    ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, m_caja.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    return resultadoHecho;
}
