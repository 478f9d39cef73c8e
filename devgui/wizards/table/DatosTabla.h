#pragma once

#include "core/values/ZCIdentificadorRef.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QCoreApplication>
#include <QList>

class ZCMapCaja;
class ZCMapObjeto;

/// A table with its keys and indexes, as the wizard for new tables asks for it. What a kind of table does not have is
/// passed over.
struct DatosTabla
{
    Q_DECLARE_TR_FUNCTIONS(ZCNuevaTablaWizard)
public:
    /// In the order in which they are offered.
    enum EClase { claseMaestro, claseSubmaestro, claseArbol, claseHistorico, claseExtension };
    struct Indice
    {
        bool crear = false;
        ZCStringsMapIdiomas nombres = {};
    };

    int clase = claseMaestro;
    ZCStringsMapIdiomas plural;
    ZCStringsMapIdiomas singular;
    ZCIdentificadorRef padre; ///< of a sub-master and of an extension

    ZCStringsMapIdiomas nombresCodigo;
    ZCStringsMapIdiomas nombresIndiceCodigo;
    bool numeracion = false; ///< new records get the next number
    int longitudClave = 0;   ///< bytes

    ZCStringsMapIdiomas nombresNombre;
    // Over the name. Those of an extension lie in the box, and find it by the name of its parent.
    Indice alfabetico;
    Indice palabras;
    Indice trozos;

    bool fecha = false;
    bool indiceFecha = false;
    bool observaciones = false;
    bool foto = false;
    bool telefono = false;
    bool indiceTelefono = false;

    QList<ZCIdentificadorRef> maestras; ///< that the table points to

    /// Makes the table in a box that is locked for editing; `otros` gets what else it makes there. Null, and nothing
    /// made, when the table needs a parent that cannot be found.
    ZCMapObjeto* Crea(ZCMapCaja*, QList<ZCMapObjeto*>& otros) const;

private:
    void PonClave(ZCMapObjeto* tabla) const;
    void PonIndicesDelPadre(ZCMapCaja*, const ZCMapObjeto* tabla, QList<ZCMapObjeto*>& otros) const;
    void PonCampos(ZCMapObjeto* tabla) const;
};
