/*
 * Builds two small data projects, of which datos inherits base, and changes them one random step
 * at a time. The constructor makes the first tables, fields and variable through Crea, which
 * Cambia uses again for what it adds. Cambia looks at what exists now, draws a target and puts the
 * change on one undo stack shared by both projects, so that later draws can undo or redo it; a
 * move is the exception and empties the stack.
 */
#include "tests/devgui/editors/ProyectosAlAzar.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

using Id = ZCIdentificadorPrimario;

ProyectosAlAzar::ProyectosAlAzar(const ZCSitio* sitio)
    : base(GetEstibador()->NewCajaDatos(sitio)), datos(GetEstibador()->NewCajaDatos(sitio))
{
    base->SetIdentificador(QStringLiteral("base.zcd"));
    datos->SetIdentificador(QStringLiteral("datos.zcd"));
    datos->AddCajaHeredada(base);
    // Crea numbers the comments in the order of its calls: CLIENTES gets 1, FURGONETAS 2, its
    // fields 3 to 5, PIEZAS 6 and ULTIMA 7.
    Crea(base, moTabla, "CLIENTES");
    ZCMapObjeto* furgonetas = Crea(datos, moTabla, "FURGONETAS");
    for (const char* id : {"CONDUCTOR", "ITV", "MATRICULA"})
        Crea(furgonetas, moCampo, id);
    Crea(datos, moTabla, "PIEZAS");
    Crea(datos, moVariable, "ULTIMA");
}

ZCMapObjeto* ProyectosAlAzar::Crea(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = en->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), true);
    objeto->SetComentarios(QString::number(++creados));
    if (kind == moTabla)
        SetTipoTabla(objeto, ttHistorico);
    if (kind == moCampo) {
        SetTipoCampo(objeto, tcAlfaLatin1);
        SetLongitudCampo(objeto, 20);
    }
    return objeto;
}

void ProyectosAlAzar::Cambia(QRandomGenerator& azar)
{
    static const char* const nombres[] = {"A", "B", "C", "D", "E", "F"};
    const auto nombre = [&] { return nombres[azar.bounded(6)]; };
    // Gathered anew at each call, since deletions, moves and undo change which objects there are.
    // Both lists must hold something for the draws below; case 4 therefore leaves the last table.
    QList<ZCMapObjeto*> todos, tablas;
    CadaUno([&](ZCMapObjeto* objeto, const QString&) {
        todos += objeto;
        if (objeto->GetTipo() == moTabla)
            tablas += objeto;
    });
    ZCMapObjeto* uno = todos.at(azar.bounded(todos.size()));
    ZCMapObjeto* tabla = tablas.at(azar.bounded(tablas.size()));
    ZCMapCajaDatos* caja = azar.bounded(2) ? datos : base;
    switch (azar.bounded(8)) {
    case 0:
    case 1: {
        const PasoEdicion paso(&pila, uno, ZCUndoCommandMO::cambioModificar);
        uno->SetIdentificador(Id(nombre()), azar.bounded(2));
        break;
    }
    case 2: {
        const PasoEdicion paso(&pila, tabla, ZCUndoCommandMO::cambioCrear, moCampo);
        Crea(tabla, moCampo, nombre());
        break;
    }
    case 3: {
        auto* paso = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioCrear);
        const ZCUndoStacker apila(&pila, paso);
        paso->AddMOCreado(Crea(caja, azar.bounded(2) ? moTabla : moVariable, nombre()));
        break;
    }
    case 4:
        // A field has a parent and goes from its table; a table or variable has none and goes from
        // its box. With one table left, neither of these two is deleted.
        if (uno->GetObjetoPadre()) {
            const PasoEdicion paso(&pila, uno, ZCUndoCommandMO::cambioBorrar);
            uno->GetObjetoPadre()->DeleteObjeto(uno);
        } else if (tablas.size() > 1) {
            auto* paso = new ZCUndoCommandProyecto(uno->GetCaja(), ZCUndoCommandProyecto::cambioBorrar);
            const ZCUndoStacker apila(&pila, paso);
            paso->AddMOBorrado(uno);
            uno->GetCaja()->DeleteObjeto(uno);
        }
        break;
    case 5:
        GetEstibador()->MoverMapObjeto(tabla, tabla->GetCaja() == datos ? base : datos);
        pila.clear(); // its steps end with it
        break;
    case 6: pila.undo(); break;
    case 7: pila.redo(); break;
    }
}
