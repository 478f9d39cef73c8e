#pragma once

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QObject>
#include <QPointer>
#include <QString>

class QAbstractItemModel;
class QModelIndex;
class ZCMapObjeto;

/// What a formula can name, as seen from an object, and how that is written. Each catalogue is filled when it is first
/// read. Indexes may be those of a proxy.
class CatalogosFormula : public QObject
{
    Q_OBJECT
public:
    enum ECatalogo {
        Campos,
        Constantes,
        VariablesGlobales,
        VariablesLocales,
        VariablesSistema,
        Operadores,
        OperadoresJavaScript,
        Funciones,
        FuncionesDll,
        FuncionesProceso,
        // For completion alone
        FuncionesLineal,
        FuncionesCampo,
        NumeroCatalogos
    };

    /// How the windows in which formulas are written offer a catalogue.
    struct Lista
    {
        QString GetTitulo() const;

        ECatalogo catalogo;
        const char* titulo;
        ZCGestorRecursos::EIdIcono icono;
        const char* tecla;
        const char* clave; ///< in the settings
        const char* dock;
        const char* teclaDock;
    };
    /// In the order of the toolbars.
    static const Lista listas[9];

    /// Built-in functions come with their descriptions if wanted.
    explicit CatalogosFormula(QObject* parent, bool conDescripciones = false);

    /// The object whose formula it is, and the table whose fields it may use; both may be null. The models stay and
    /// show the new catalogues.
    void SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* tabla, bool conExtensiones);
    const ZCMapObjeto* GetOrigen() const;
    const ZCMapObjeto* GetTabla() const;

    /// Whether a catalogue has entries, found without filling it.
    bool HayContenido(ECatalogo) const;
    QAbstractItemModel* GetModelo(ECatalogo);
    /// NumeroCatalogos for a model of others.
    ECatalogo GetCatalogo(const QAbstractItemModel*) const;

    /// Empty for a row that inserts nothing.
    QString GetTexto(ECatalogo, const QModelIndex&, int lenguaje) const;
    /// What completion writes in the platform's language: also the name of a library or of a record extension, behind
    /// which one goes on.
    QString GetTextoCompletado(ECatalogo, const QModelIndex&) const;
    /// The reference in that text as it is stored, "~BOX@CONSTANT". Empty when it names no box.
    QString GetReferencia(ECatalogo, const QModelIndex&) const;

private:
    QAbstractItemModel* Crea(ECatalogo);
    void PonOrigen(ECatalogo);

    QPointer<const ZCMapObjeto> m_origen;
    QPointer<const ZCMapObjeto> m_tabla;
    bool m_conExtensiones = true;
    bool m_conDescripciones;
    QAbstractItemModel* m_modelos[NumeroCatalogos] = {};
};
