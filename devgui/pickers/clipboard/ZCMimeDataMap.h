#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QDataStream>
#include <QList>
#include <QMap>
#include <QMimeData>
#include <QPair>
#include <QStringList>

class QDialog;
class QWidget;
class ZCContenedorMapObjetos;
class ZCMapCaja;
class ZCMapObjeto;
class ZCProyectoCarpeta;

/// What copied objects use outside of them, each with the copied objects that use it.
using ZCUsuariosIds = QMap<ZCIdentificadorTotal, QList<ZCIdentificadorTotal>>;
/// The names of the tables among it, and what one record of them is called.
using ZCNombresTablas = QMap<ZCIdentificadorTotal, QPair<ZCStringsMapIdiomas, ZCStringsMapIdiomas>>;
/// What takes the place of what. An empty reference is a choice; what is not there was not decided.
using ZCResolucionIds = QMap<ZCIdentificadorTotal, ZCIdentificadorRef>;

/// Project objects and folders in the form in which they lie on the clipboard. Any program may have put them there:
/// everything is read before anything is taken in, and a paste that fails has changed nothing.
class ZCMimeDataMap : public QMimeData
{
    Q_OBJECT
public:
    enum EFormato { formatoObjetos = 0, formatoCarpetas = 1 };

    static const char* GetMimeType(int formato);

    /// With a copy of what `fuente` has in the two formats.
    explicit ZCMimeDataMap(const QMimeData* fuente = nullptr);
    /// Both formats always, whether or not there is data.
    bool hasFormat(const QString&) const override;
    QStringList formats() const override;
    bool HayDatos(EFormato) const;
    /// Why the last call gave false, for people. Empty when they know, since they have cancelled.
    const QString& GetMotivo() const { return m_motivo; }

    // Copying. False when there is more than the format holds; then there is no data.
    bool SetMapObjetos(QList<ZCMapObjeto*>);
    bool SetCarpetas(const QList<ZCProyectoCarpeta*>&);
    void SaveBinaryMapObjetos(QDataStream&, const QList<ZCMapObjeto*>&) const;
    void SaveBinaryCarpetas(QDataStream&, const QList<ZCProyectoCarpeta*>&) const;

    // The sections of the data. False when there is nothing in them, or what cannot be true.
    bool GetTiposMapObjetos(QList<EMITipoMapObjeto>&) const;
    bool LoadBinaryTiposMapObjetos(QDataStream&, QList<EMITipoMapObjeto>&) const;
    bool LoadBinaryIdTotalesQueUsan(QDataStream&, ZCUsuariosIds&, ZCNombresTablas&) const;
    bool LoadBinaryIdRefs(QDataStream&, QList<ZCIdentificadorRef>&) const;

    // Pasting objects: after a position in the user's order, -1 for the end, or after one of the container's objects.
    // Both lists are appended to, index by index: the new objects, and what each was called where it was copied. With
    // `adaptar` tables are always asked for, and identifiers and names follow those that are chosen; the old and new
    // texts come back, for other things to be renamed alike.
    bool CargaMapObjetos(ZCContenedorMapObjetos*, int posicion, QList<ZCMapObjeto*>* pegados,
                         QList<ZCIdentificadorRef>* refs, bool adaptar, QStringList* viejos, QStringList* nuevos) const;
    bool CargaMapObjetos(ZCContenedorMapObjetos*, const ZCMapObjeto& junto, QList<ZCMapObjeto*>* pegados,
                         QList<ZCIdentificadorRef>* refs, bool adaptar, QStringList* viejos, QStringList* nuevos) const;
    bool LoadBinaryMapObjetos(QDataStream&, ZCContenedorMapObjetos*, int posicion, QList<ZCMapObjeto*>* pegados,
                              QList<ZCIdentificadorRef>* refs, bool adaptar, QStringList* viejos,
                              QStringList* nuevos) const;
    /// Asks what shall take the place of what the container cannot see, or has nearer. False when it is cancelled.
    bool ResolverIds(const ZCUsuariosIds*, ZCResolucionIds*, ZCContenedorMapObjetos*) const;

    // Pasting folders into another one. Their entries follow the objects pasted before.
    bool CargaCarpetas(ZCProyectoCarpeta*, const QList<ZCMapObjeto*>& pegados, const QList<ZCIdentificadorRef>& refs,
                       QList<ZCProyectoCarpeta*>* nuevas) const;
    bool LoadBinaryCarpetas(QDataStream&, ZCProyectoCarpeta*, const QList<ZCMapObjeto*>& pegados,
                            const QList<ZCIdentificadorRef>& refs, QList<ZCProyectoCarpeta*>* nuevas) const;
    /// Entries of a pasted folder get the new identifiers, and are then the only ones of their objects. Those that name
    /// nothing pasted go.
    void ModificaIdsCarpeta(ZCProyectoCarpeta*, const QList<ZCMapObjeto*>& pegados,
                            const QList<ZCIdentificadorRef>& refs) const;
    void CambiaNombresCarpetas(const QList<ZCProyectoCarpeta*>&, const QStringList& viejos,
                               const QStringList& nuevos) const;
    bool SonCarpetasValidas() const;

    // Old names for new ones; see AdaptaNombres. True when the text has changed, or could have.
    bool CambiaId(QString&, const QString& viejo, const QString& nuevo) const;
    bool CambiaId(ZCIdentificadorPrimario&, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo) const;
    bool CambiaNombre(QString&, const QString& viejo, const QString& nuevo) const;
    bool CambiaNombres(ZCStringsMapIdiomas&, const ZCStringsMapIdiomas& viejos,
                       const ZCStringsMapIdiomas& nuevos) const;

    /// Whether the objects may come into the container now. `aMano`: because somebody wants it, not the system.
    bool EsValidoParaContenedor(ZCContenedorMapObjetos*, bool aMano) const;
    /// Whether people can paste objects of the kind. Parts that are made only with their owner stay with it.
    static bool SePegaAMano(EMITipoMapObjeto);
    static bool SonValidosParaContenedor(const QList<EMITipoMapObjeto>&, const ZCContenedorMapObjetos*, bool aMano);

private:
    struct Contenido;

    /// Places the stream after the header and sets its version.
    bool LeeCabecera(QDataStream&) const;
    void SaveBinaryTiposMapObjetos(QDataStream&, const QList<ZCMapObjeto*>&) const;
    void SaveBinaryIdTotalesQueUsan(QDataStream&, const QList<ZCMapObjeto*>&) const;
    void SaveBinaryIdRefs(QDataStream&, const QList<ZCMapObjeto*>&) const;
    bool LeeCarpetas(QDataStream&, ZCProyectoCarpeta& raiz) const;
    bool Falla(const QString& motivo) const;

    QStringList m_formatos;
    mutable QString m_motivo;
};

/// What a box lies in: itself, or the box of the object.
ZCMapCaja* GetCajaDeContenedor(const ZCContenedorMapObjetos*);
/// What a box sees, the nearest first: itself and its solution before others.
QList<const ZCMapCaja*> GetCajasVisibles(const ZCMapCaja*);
/// The nearest object called like the one that was copied, or that a copy uses. Empty when there is none.
ZCIdentificadorRef GetTocayo(const ZCIdentificadorTotal&, const QList<const ZCMapCaja*>& visibles);
/// The last identifier of a reference: of a part of an object its own, not its path.
ZCIdentificadorPrimario GetIdentificadorPropio(const ZCIdentificadorRef&);
/// The question of ZCMimeDataMap::ResolverIds. All that it is given must outlive it.
QDialog* CreaDialogoResolverIds(const ZCUsuariosIds*, ZCResolucionIds*, ZCContenedorMapObjetos*, QWidget* parent);
