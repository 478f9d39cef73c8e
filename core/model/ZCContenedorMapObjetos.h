#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCObjeto.h"

#include <QList>
#include <QMap>

#include <memory>
#include <vector>

class ZCEnumList;
class ZCFoundMapObjetos;
class ZCIdentificadorRef;
class ZCMapObjeto;

using ZCSubcaja = QMap<ZCIdentificadorPrimario, ZCMapObjeto*>;
using ZCSublista = QList<ZCMapObjeto*>;

/// What holds project objects: a box its main objects, an object its sub-objects. It owns them, keeps the objects of
/// each kind under unique identifiers, and for kinds of physical order also in the order that people gave them.
class ZCContenedorMapObjetos : public ZCObjeto
{
    Q_OBJECT
public:
    enum ETipo { tipoCaja = 0, tipoObjeto = 1 };

    explicit ZCContenedorMapObjetos(ETipo tipo);
    ZCContenedorMapObjetos(const ZCContenedorMapObjetos&);
    ~ZCContenedorMapObjetos() override;
    using ZCObjeto::operator=;
    ZCContenedorMapObjetos& operator=(const ZCContenedorMapObjetos&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;
    /// The same section with the listed kinds only.
    void SaveBinaryEspecial(QDataStream&, const QList<EMITipoMapObjeto>& kinds) const;

    virtual bool EsTipoValidoParaContenerlo(EMITipoMapObjeto kind) const = 0;
    virtual ZCMapObjeto* LoadBinaryNewObjeto(EMITipoMapObjeto kind, QDataStream&);
    virtual void SetModified() const;
    virtual ZCMapObjeto* NewObjeto(EMITipoMapObjeto kind);
    virtual ZCMapObjeto* InsertNewObjeto(EMITipoMapObjeto kind, int posicion);
    virtual void GetObjetosByContent(const QString& texto, ZCFoundMapObjetos&, Qt::CaseSensitivity) const = 0;
    virtual bool onAseguraNewID(ZCMapObjeto*, ZCIdentificadorPrimario& id, bool renumerar);
    virtual bool onPreChangeID(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    virtual void onPreDestroyObjeto(ZCMapObjeto*);
    virtual bool HayBreakPoints() const;
    virtual bool RemoveAllBreakPoints();

    ETipo GetTipoContenedor() const { return m_tipo; }
    bool IsModified() const { return m_modificado; }
    void SetUnModified() const;
    /// Throws the `const char*` "not locked", with nothing changed, when the box above is not locked for editing.
    /// Called before a change that would mark the container modified.
    virtual void AseguraEditable() const;

    void CopiaObjetos(const ZCContenedorMapObjetos&);
    ZCMapObjeto* NewObjetoAuto(EMITipoMapObjeto kind);
    bool DeleteObjeto(ZCMapObjeto*);
    bool DeleteObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id);
    void DeleteAllObjetos();
    void DeleteAllObjetos(EMITipoMapObjeto kind);
    void MoverObjeto(EMITipoMapObjeto kind, int desde, int hasta);
    void MoverObjeto(const ZCMapObjeto*, int hasta);

    bool HaySubcaja(EMITipoMapObjeto kind) const { return GetSubcaja(kind); }
    bool HaySublista(EMITipoMapObjeto kind) const { return GetSublista(kind); }
    /// Null when the container never held the kind; nothing is made.
    const ZCSubcaja* GetSubcaja(EMITipoMapObjeto kind) const;
    const ZCSublista* GetSublista(EMITipoMapObjeto kind) const;
    /// Kinds that have a sub-box, ascending.
    QList<EMITipoMapObjeto> GetTiposSubcajas() const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto kind, QLatin1String id) const;
    int GetNumeroObjetos(EMITipoMapObjeto kind) const;
    /// By position: in the user's order where the kind has one, else by identifier, which counts up to it. Null
    /// outside.
    ZCMapObjeto* GetObjetoEn(EMITipoMapObjeto kind, int posicion) const;
    /// Position in the user's order; -1 for a kind without one and for an absent object. No search.
    int LocalizaIdObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) const;
    int LocalizaObjeto(const ZCMapObjeto*) const;

    // Queries. They append to what they are given and clear nothing. Objects come in the user's order where the kind
    // has one, else by identifier. In the choice lists `ninguno` puts the 'none' choice first.
    void GetObjetos(EMITipoMapObjeto kind, QList<const ZCMapObjeto*>&) const;
    void GetObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, QList<const ZCMapObjeto*>&) const;
    void GetObjetos(EMITipoMapObjeto kind, ZCEnumList&, bool ninguno) const;
    void GetObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno) const;
    void GetIDObjetos(EMITipoMapObjeto kind, QList<ZCIdentificadorPrimario>&) const;
    void GetIDObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, QList<ZCIdentificadorPrimario>&) const;
    void GetIDObjetos(EMITipoMapObjeto kind, ZCEnumList&, bool ninguno) const;
    void GetIDObjetos(EMITipoMapObjeto kind, const ZCIdentificadorRef& tabla, ZCEnumList&, bool ninguno) const;
    void GetObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos, const ZCIdentificadorRef&,
                               QList<const ZCMapObjeto*>&) const;
    void GetObjetosSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, QList<const ZCMapObjeto*>&) const;
    void GetObjetosSegunOrigen(EMITipoMapObjeto kind, EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                               bool ninguno) const;
    void GetObjetosSegunOrigen(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&, bool ninguno) const;
    void GetObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos, const ZCIdentificadorRef&,
                                QList<const ZCMapObjeto*>&) const;
    void GetObjetosSegunDestino(EMIOrigenDeDatos, const ZCIdentificadorRef&, QList<const ZCMapObjeto*>&) const;
    void GetObjetosSegunDestino(EMITipoMapObjeto kind, EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&,
                                bool ninguno) const;
    void GetObjetosSegunDestino(EMIOrigenDeDatos, const ZCIdentificadorRef&, ZCEnumList&, bool ninguno) const;

signals:
    void modifiedStateChanged() const;

protected:
    /// Something below has changed, marked or not: drops what objects above keep of it.
    virtual void OlvidaDerivado() const;
    /// Deletes all objects and marks nothing.
    void BorraObjetos();
    /// The one creation routine: `posicion` -1 appends, `init` runs the kind's OnInit hook.
    ZCMapObjeto* Private_NewObjeto(EMITipoMapObjeto kind, int posicion, bool init);

private:
    struct Tipo; ///< the objects of one kind
    using Tipos = std::vector<std::unique_ptr<Tipo>>;

    Tipo* BuscaTipo(EMITipoMapObjeto) const;
    Tipo& CreaTipo(EMITipoMapObjeto);
    ZCMapObjeto* Crea(EMITipoMapObjeto kind, int posicion, bool init, bool automatico);
    void SaveSeccion(QDataStream&, const QList<EMITipoMapObjeto>* kinds) const;
    bool LoadSeccion(QDataStream&);
    /// Deletes objects that the container no longer holds. True when one of them was not automatic.
    static bool Borra(Tipos);

    Tipos m_tipos; ///< ascending kinds; few, so searched in place
    ETipo m_tipo;
    mutable bool m_modificado = false;
};
