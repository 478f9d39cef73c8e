/*
 * Undoes and redoes changes to a box as a whole from serialized pictures: the folder tree before
 * and after, and the streams of the main objects that were deleted or created. Restaura first
 * renews the picture of the state it leaves, then creates or deletes the objects and only then
 * puts the folders back, because PonCarpetas drops entries whose object does not exist. A step
 * with a second box goes through Mueve instead, which moves the living object between the two.
 */
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"

#include "basegui/app/ZCView.h"
#include "core/formula/FormulaNombres.h"
#include "core/kinds/Campo.h"
#include "core/model/Marcas.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"

#include <QAction>
#include <QCoreApplication>
#include <QDataStream>
#include <QSet>

/// Main objects that came or went, with their streams one after another.
struct ZCUndoCommandProyecto::Objetos
{
    // Runs in the same order as the streams in `datos`. The kind needed to read each stream comes
    // from here, so the two must change together.
    QVector<ObjetoSeguido> objetos;
    QByteArray datos;

    void Anade(ZCMapObjeto* objeto)
    {
        AseguraMarcas(objeto);
        objetos.append(ObjetoSeguido(objeto));
        // Append starts writing at the end; WriteOnly alone would start at position 0, over the
        // first object.
        QDataStream s(&datos, QIODevice::Append);
        s.setVersion(QDataStream::Qt_5_4);
        objeto->SaveBinary(s);
        // The marks lie right behind their object. Whoever reads `datos` must read them after each
        // object, even without a use for them, or the next object is read from the wrong place.
        GuardaMarcas(s, objeto);
    }

    void Crea(ZCMapCaja* caja)
    {
        QDataStream s(datos);
        s.setVersion(QDataStream::Qt_5_4);
        for (const ObjetoSeguido& suyo : qAsConst(objetos)) {
            // The start of the next stream is found only by reading through this one, so the first
            // object that fails to load ends the loop.
            ZCMapObjeto* objeto = caja->LoadBinaryNewObjeto(suyo.GetTipo(), s);
            if (!objeto)
                return;
            LeeMarcas(s, objeto);
        }
    }

    /// Takes new pictures first: what the objects have become comes back with them. What has gone is passed over.
    void Borra(ZCMapCaja* caja)
    {
        const QList<ZCMapObjeto*> presentes = Fotografia();
        for (ZCMapObjeto* objeto : presentes)
            caja->DeleteObjeto(objeto);
    }

    // Rebuilds list and data from the objects that still exist. They are collected before the
    // clearing, because GetPresentes reads `objetos`. What has gone is dropped from the picture:
    // with A, B and C listed and B gone, a later Crea brings back only A and C.
    QList<ZCMapObjeto*> Fotografia()
    {
        const QList<ZCMapObjeto*> presentes = GetPresentes();
        objetos.clear();
        datos.clear();
        for (ZCMapObjeto* objeto : presentes)
            Anade(objeto);
        return presentes;
    }

    QList<ZCMapObjeto*> GetPresentes() const
    {
        QList<ZCMapObjeto*> presentes;
        for (const ObjetoSeguido& suyo : objetos)
            if (ZCMapObjeto* objeto = suyo.GetObjeto())
                presentes.append(objeto);
        return presentes;
    }

    /// Without their marks, which a first save gives to some: nobody has worked there.
    QByteArray GetContenido() const
    {
        QDataStream lee(datos);
        lee.setVersion(QDataStream::Qt_5_4);
        QByteArray contenido;
        QDataStream escribe(&contenido, QIODevice::WriteOnly);
        escribe.setVersion(QDataStream::Qt_5_4);
        for (const ObjetoSeguido& suyo : objetos) {
            const std::unique_ptr<ZCMapObjeto> copia(ZCMapObjeto::NuevoSuelto(suyo.GetTipo()));
            // When a copy does not load, the raw bytes stand in for the content, marks included.
            if (!copia->LoadBinary(lee))
                return datos;
            // Read only to bring the stream to the next object; SaveBinary without GuardaMarcas
            // keeps the marks out of the result.
            LeeMarcas(lee, copia.get());
            copia->SaveBinary(escribe);
        }
        return contenido;
    }

    QList<EMITipoMapObjeto> GetTipos() const
    {
        QList<EMITipoMapObjeto> kinds;
        for (const ObjetoSeguido& suyo : objetos)
            kinds.append(suyo.GetTipo());
        return kinds;
    }
};

// Folders

namespace {

// Two trees count as equal when these bytes are, which is how HaCambiadoAlgo compares them.
QByteArray DatosCarpetas(const ZCProyectoCarpeta& carpeta)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    carpeta.SaveBinary(s);
    return datos;
}

void LeeCarpetas(const QByteArray& datos, ZCProyectoCarpeta& carpeta)
{
    QDataStream s(datos);
    s.setVersion(QDataStream::Qt_5_4);
    carpeta.LoadBinary(s);
}

using Entradas = QSet<QPair<int, ZCIdentificadorPrimario>>;

/// Leaves only the first entry of each object that exists, and names them all in `entradas`.
void Limpia(ZCProyectoCarpeta& carpeta, const ZCMapCaja* caja, Entradas& entradas)
{
    // The index moves only past entries that stay. With A, A, B the second A is deleted at 1, B
    // slides to 1 and is looked at there.
    for (int i = 0; i < carpeta.count();) {
        ZCProyectoItem* item = carpeta.GetItem(i);
        const auto entrada = qMakePair(int(item->GetTipo()), item->GetIdentificador());
        // Folders are never looked up in the box, and stay even when nothing is left in them.
        // `entradas` is shared with the recursion, so a duplicate is also found when it lies in
        // another folder.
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
    // `entradas` is not extended here, so an object entered twice in `ahora` would be filed twice.
    // PonCarpetas therefore runs Limpia on `ahora` first.
    for (int i = 0; i < ahora.count(); ++i) {
        const ZCProyectoItem* item = ahora.GetItem(i);
        if (!item->EsCarpeta()) {
            if (!entradas.contains({int(item->GetTipo()), item->GetIdentificador()}))
                *carpeta.InsertNewItem(i) = *item;
            continue;
        }
        const auto* suya = static_cast<const ZCProyectoCarpeta*>(item);
        // The parent itself stands for "not found" and keeps the search going. If no folder has
        // the title, the contents land in the parent: an object in a folder "X" that the restored
        // tree lacks moves up one level, and "X" is not made again.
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
    // Indexed by ECambio, so the order must follow the enum: cambioCortar is 5 and finds "Cortar
    // en %1". A number outside it gives an empty text.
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

// Objetos is incomplete in the header, and unique_ptr needs the whole type to delete it.
ZCUndoCommandProyecto::~ZCUndoCommandProyecto() = default;

// The folders are pictured here, so the step must exist before the first change to them. Both
// object lists are made at once, if empty, and the other methods use them without a null check.
void ZCUndoCommandProyecto::Init(ZCMapCaja* caja)
{
    m_caja = caja;
    m_antes = DatosCarpetas(caja->GetProyecto());
    m_borrados = std::make_unique<Objetos>();
    m_creados = std::make_unique<Objetos>();
}

void ZCUndoCommandProyecto::AddMOBorrados(const QList<ZCMapObjeto*>& objetos)
{
    for (ZCMapObjeto* objeto : objetos)
        m_borrados->Anade(objeto);
}

void ZCUndoCommandProyecto::AddMOCreados(const QList<ZCMapObjeto*>& objetos)
{
    for (ZCMapObjeto* objeto : objetos)
        m_creados->Anade(objeto);
}

void ZCUndoCommandProyecto::FotografiaDespues()
{
    // The box may go before the push. QUndoStack deletes an obsolete command instead of keeping
    // it.
    if (!m_caja) {
        setObsolete(true);
        return;
    }
    m_despues = DatosCarpetas(m_caja->GetProyecto());
    m_creados->Fotografia(); // they have been filled since
}

bool ZCUndoCommandProyecto::HaCambiadoAlgo() const
{
    // A box that has gone counts as a change, so the step still reaches FotografiaDespues, which
    // marks it obsolete. Comparing the folders comes last, since it serializes the whole tree.
    return !m_caja || m_heredada || !m_borrados->objetos.isEmpty() || !m_creados->objetos.isEmpty() ||
           m_antes != DatosCarpetas(m_caja->GetProyecto());
}

/// Those that name the object and would not see it in the box.
static QStringList GetQuienesLoPierden(const ZCMapObjeto* objeto, const ZCMapCaja* caja)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(objeto, usuarios);
    QStringList pierden;
    // Users in `caja` itself or in a box that inherits from it still see the object there, and the
    // object's use of itself does not count. Only users in other boxes are listed.
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios)) {
        const ZCMapObjeto* suyo = usuario.GetMapObjeto();
        const ZCMapCaja* suya = suyo ? suyo->GetCaja() : nullptr;
        if (suya && suyo != objeto && suya != caja && !suya->HeredasDeLaCaja_Recursivo(caja->GetIdentificador()))
            pierden.append(usuario.ObtenerIDLegible());
    }
    return pierden;
}

void ZCUndoCommandProyecto::SetMOMovido(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& antes)
{
    m_idAntes = antes;
    m_movido = ObjetoSeguido(objeto);
    // The object already lies in the other box, so its box is the destination. Once this is set,
    // Restaura hands the step to Mueve.
    m_heredada = objeto->GetCaja();
    // Who did not see this box even now is remembered, so that Mueve refuses the way back only
    // because of users that came later.
    m_sinVerlo = GetQuienesLoPierden(objeto, m_caja);
}

QVector<QByteArray*> ZCUndoCommandProyecto::GetFotos()
{
    return {&m_antes, &m_despues, &m_borrados->datos, &m_creados->datos};
}

QList<ZCMapObjeto*> ZCUndoCommandProyecto::GetTrabajados(bool deshacer) const
{
    // Undoing would delete the created objects, redoing the deleted ones, so the work at risk is
    // in those.
    const Objetos& suyos = deshacer ? *m_creados : *m_borrados;
    // The picture is taken of a copy, which leaves the stored one as it is. If the contents
    // differ, all objects present are returned, not only the changed ones; one that has gone makes
    // them differ, too.
    Objetos ahora(suyos);
    const QList<ZCMapObjeto*> presentes = ahora.Fotografia();
    return ahora.GetContenido() == suyos.GetContenido() ? QList<ZCMapObjeto*>() : presentes;
}

void ZCUndoCommandProyecto::OnRenombrado(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& viejo)
{
    if (!m_caja || objeto->GetContenedor() != m_caja)
        return;
    for (QByteArray* datos : {&m_antes, &m_despues}) {
        // Spares reading and writing the tree when its bytes cannot contain the old name.
        if (!FormulaNombres::PuedeNombrar(*datos, viejo.GetID()))
            continue;
        ZCProyectoCarpeta carpetas;
        LeeCarpetas(*datos, carpetas);
        carpetas.OnChangeIDMapObjeto(objeto->GetTipo(), viejo, objeto->GetIdentificador());
        *datos = DatosCarpetas(carpetas);
    }
}

void ZCUndoCommandProyecto::OnRenombrando(const ZCMapObjeto*, const QByteArray& viejo,
                                          const AvisosRenombre::Cambia& cambia)
{
    // Only the object streams are handled here; the folder pictures follow in OnRenombrado.
    for (Objetos* objetos : {m_borrados.get(), m_creados.get()})
        Renombra(objetos->datos, objetos->GetTipos(), nullptr, viejo, cambia);
}

/// As they were; but each object has its entry, and each entry its object.
void ZCUndoCommandProyecto::PonCarpetas(const QByteArray& carpetas)
{
    // Copied before LeeCarpetas overwrites the tree. If the picture holds A and B, the tree now
    // holds B and C, and A no longer exists, Limpia takes A out of the picture and Completa adds
    // C.
    ZCProyectoCarpeta ahora(m_caja->GetProyecto());
    Entradas deAhora, entradas;
    Limpia(ahora, m_caja, deAhora);
    m_caja->SetCarpetaActual(nullptr); // the root, whatever becomes of the others
    LeeCarpetas(carpetas, m_caja->GetProyecto());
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
    if (m_heredada)
        return Mueve(antes);
    (antes ? m_despues : m_antes) = DatosCarpetas(m_caja->GetProyecto());
    // From here to the second notice there must be no early return, or the views would be left in
    // the middle of a reload.
    ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, m_caja.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    // One list is used per step: the created objects count only when no deleted ones were told.
    // For a change of folders alone it is empty, and both branches below do nothing.
    Objetos* const objetos = m_borrados->objetos.isEmpty() ? m_creados.get() : m_borrados.get();
    // Undoing a deletion (true == true) and redoing a creation (false == false) create; the other
    // two cases delete.
    if (antes == (objetos == m_borrados.get()))
        objetos->Crea(m_caja);
    else
        objetos->Borra(m_caja);
    PonCarpetas(antes ? m_antes : m_despues);
    // Links that name a table that has come back have its code again, and plural links are derived from all tables.
    for (ZCMapObjeto* objeto : objetos->GetPresentes())
        if (objeto->GetTipo() == moTabla)
            DespiertaEnlaces(objeto);
    // Asks the list, not the objects present, so that tables just deleted count as well.
    if (objetos->GetTipos().contains(moTabla))
        GetEstibador()->ReinitHistoricos();
    Restaurado();
    ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, m_caja.data(), nullptr, nullptr, nullptr, nullptr,
                           nullptr);
    return resultadoHecho;
}

// Between two boxes

ZCUndoCommand::EResultado ZCUndoCommandProyecto::Mueve(bool antes)
{
    GetEstibador()->PonAlDia(m_caja->GetSitio()); // others may have begun to use it
    ZCMapObjeto* objeto = m_movido.GetObjeto();
    if (!objeto || !m_caja)
        return resultadoCaducado;
    if (!SePuedeEditar(m_caja, true) || !SePuedeEditar(m_heredada, true))
        return resultadoRechazado;
    QStringList pierden = antes ? GetQuienesLoPierden(objeto, m_caja) : QStringList();
    // Takes away one entry for each remembered user. With X remembered and X and Y found now, Y
    // remains and the undo is refused.
    for (const QString& usuario : qAsConst(m_sinVerlo))
        pierden.removeOne(usuario);
    if (!pierden.isEmpty()) {
        SendMensajeError(
            QCoreApplication::translate("QObject", "%1 no puede volver a %2: lo usa %3.")
                .arg(objeto->GetIdentificador().GetTexto(), m_caja->GetNombre(), pierden.join(QLatin1String(", "))));
        return resultadoRechazado;
    }
    (antes ? m_despues : m_antes) = DatosCarpetas(m_caja->GetProyecto());
    const QList<QPointer<ZCMapCaja>> cajas{m_caja, m_heredada};
    for (ZCMapCaja* caja : cajas)
        ZCView::NotificaVistas(nullptr, NotificacionPreRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr,
                               nullptr);
    // The object may have been renamed here since the undo, so the name to give back is read again
    // before each redo.
    if (!antes)
        m_idAntes = objeto->GetIdentificador();
    m_heredada->SetCarpetaActual(nullptr);
    ZCMapObjeto* nuevo = GetEstibador()->MoverMapObjeto(objeto, antes ? m_caja : m_heredada);
    // An undo gives the old name back only while no object of that kind in the box holds it;
    // otherwise the object keeps the one it came with.
    if (nuevo) {
        // There it may have got a number.
        if (antes && nuevo->GetIdentificador() != m_idAntes && !m_caja->GetObjeto(nuevo->GetTipo(), m_idAntes))
            nuevo->SetIdentificador(m_idAntes, false);
        PonCarpetas(antes ? m_antes : m_despues);
    }
    Restaurado();
    // Sent even when the move has failed, because the first notice has already gone out.
    for (ZCMapCaja* caja : cajas)
        ZCView::NotificaVistas(nullptr, NotificacionRecargaProyecto, caja, nullptr, nullptr, nullptr, nullptr, nullptr);
    return nuevo ? resultadoHecho : resultadoCaducado;
}
