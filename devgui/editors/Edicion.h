#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QVector>

#include <memory>

class QUndoStack;
class ZCUndoCommandMO;
class ZCUndoStacker;

// What whoever changes project objects uses. In this order: SePuedeRenombrar for a new identifier, PasoEdicion,
// Anuncio, the change itself.

/// Whether an object may be changed now. With `avisa` a refusal is told, with who holds the box. Takes no lock: that
/// may read the box anew and free the object in hand.
bool SePuedeEditar(const ZCMapObjeto*, bool avisa = false);
bool SePuedeEditar(const ZCMapCaja*, bool avisa = false);

/// Before a question that says who uses some objects of a box: reads in what others have saved since, and asks for the
/// lock again, which a restart of the server may have cost meanwhile. Those that have gone leave the list. False when
/// nothing is left to ask about.
bool PonAlDia(const ZCMapCaja*, QList<ZCMapObjeto*>&);

/// Asks the user. False also when the object or the window has gone meanwhile.
bool PreguntaSiBorra(QWidget*, const ZCMapObjeto*);

/// Asked before each new identifier, also one that an undo brings back. Reads in what others have saved since, and
/// obtains the edit lock of every other box that names the object, or a plural link or extension field that follows
/// from it. False after saying who has it; the locks obtained for it are given back. False, too, when the object has
/// gone meanwhile: only then is it true that it is still there.
bool SePuedeRenombrar(const ZCMapObjeto*);
/// Several at once.
bool SePuedeRenombrar(const QList<const ZCMapObjeto*>&);
/// The same for an identifier that somebody has chosen; says who has it already.
bool SePuedeRenombrar(const ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);

/// One command of the user: `PasoEdicion paso(stack, object, text); if (!paso) return;`. False, told once and nothing
/// done, when the box is not locked; else what changes until the end of the scope is one undo step: none when nothing
/// does, so that what was undone before can still be done again. Within another one that covers the object it makes
/// none of its own; nor does it without a stack.
class PasoEdicion
{
public:
    PasoEdicion(QUndoStack*, ZCMapObjeto*, const QString& texto);
    /// The text follows from the change, a ZCUndoCommandMO::ECambio, and from `kind`, or else the object.
    PasoEdicion(QUndoStack*, ZCMapObjeto*, int cambio, EMITipoMapObjeto kind = moNinguno);
    ~PasoEdicion();

    explicit operator bool() const { return m_editable; }
    /// Drops the step in any case: what it did is being undone with an older one.
    void Descarta();

private:
    template<class... A>
    void Abre(QUndoStack*, ZCMapObjeto*, A... que);

    bool m_editable;
    std::unique_ptr<ZCUndoStacker> m_paso;
};

/// One change as other views hear of it: the notice before in the constructor, the one after in the destructor. A view
/// that changes something itself is the sender, and is not told.
class Anuncio
{
public:
    static Anuncio Modificacion(ZCMapObjeto*, int propiedad, ZCView* sender = nullptr);
    static Anuncio Modificacion(ZCMapObjeto*, EPropiedadComun, ZCView* sender = nullptr);
    /// Into an object, or into a box when that is null. Tell SetNuevo what came of it.
    static Anuncio Insercion(ZCMapObjeto* donde, EMITipoMapObjeto kind, ZCView* sender = nullptr);
    static Anuncio Borrado(ZCMapObjeto*, ZCView* sender = nullptr);
    static Anuncio Orden(ZCMapObjeto* donde, ZCView* sender = nullptr);
    ~Anuncio();
    Anuncio(const Anuncio&) = delete;
    Anuncio& operator=(const Anuncio&) = delete;

    /// The object inserted. Without one nothing is told afterwards.
    void SetNuevo(ZCMapObjeto* nuevo) { m_objeto = nuevo; }

private:
    Anuncio(int code, ZCMapObjeto*, ZCMapObjeto* despues, int a2, int a3, ZCView* sender);

    int m_code; ///< the one before
    QPointer<ZCMapObjeto> m_objeto;
    bool m_habia;
    int m_a2;
    int m_a3;
    ZCView* m_sender;
};

/// What a view reads from OnUpdateView. What a notice does not carry stays empty.
struct AvisoVista
{
    AvisoVista(int code, void* a1, void* a2, void* a3, void* a4 = nullptr);

    int code;
    /// The object that the notice is about; of a deletion that has been made, its owner. Null for a box.
    ZCMapObjeto* objeto = nullptr;
    ZCMapCaja* caja = nullptr; ///< codes 10 and 11
    int propiedad = -1;
    EPropiedadComun comun = EPropiedadComun(-1);
    EMITipoMapObjeto kind = moNinguno; ///< of the new object (0), or of the one to select (9)
    ZCIdentificadorPrimario id;        ///< of the one to select (9)
    quint32 matricula = 0;             ///< its number, which a4 points to: names come twice, in several blocks

    /// That one; the reloaded object when it is not there.
    ZCMapObjeto* GetElegido() const;
};

/// Where an object lies. Finds it again after an undo, whatever it is called then, and by its name when its box has
/// been read anew. Another one that has got its name meanwhile is never taken for it.
class CaminoObjeto
{
public:
    CaminoObjeto() = default;
    explicit CaminoObjeto(const ZCMapObjeto*);

    bool IsEmpty() const { return m_pasos.isEmpty(); }
    /// Null while it is gone.
    ZCMapObjeto* GetObjeto() const { return Sigue(false); }
    /// The nearest object on the way that exists.
    ZCMapObjeto* GetObjetoMasCercano() const { return Sigue(true); }
    ZCMapCaja* GetCaja() const { return m_caja; }
    EMITipoMapObjeto GetTipo() const { return IsEmpty() ? moNinguno : m_pasos.last().kind; }

    friend bool operator==(const CaminoObjeto& a, const CaminoObjeto& b)
    {
        return a.IsEmpty() ? b.IsEmpty() : !b.IsEmpty() && a.m_pasos.last().matricula == b.m_pasos.last().matricula;
    }
    friend bool operator!=(const CaminoObjeto& a, const CaminoObjeto& b) { return !(a == b); }

private:
    struct Paso
    {
        quint32 matricula;
        EMITipoMapObjeto kind;
        ZCIdentificadorPrimario id; ///< by which what the system derives is found
    };

    ZCMapObjeto* Sigue(bool hastaDondeLlegue) const;

    QPointer<ZCMapCaja> m_caja;
    QVector<Paso> m_pasos; ///< from the main object down
};
