/*
 * Holds the fixed choices of the wizard as tables, with static functions that look them up by
 * place, and finds the control template that suits a field by default. The place in a table is the
 * value that the rest of the wizard passes around, so the order of rows is part of the contract.
 * Texts are only marked for translation in the tables and are translated at each lookup. Apart
 * from the search by field type, places are not checked against the size of the table.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

namespace {

struct PlantillaBloques
{
    const char* descripcion;
    // Base name of the drawings: plb_2v leads to plb_2v.png for the template, and to plb_2v-1.png
    // and plb_2v-2.png in the tabs of its blocks.
    const char* icono;
    int bloques;
    // Number of a block, counted from 1, or 0 for none. For "2 horiz. + 1" it is 3 and for "1 + 2
    // horiz." it is 1, in both cases the block that stands alone.
    int estirado;
};
const PlantillaBloques plantillasBloques[] = {
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Vacía"), "plb_vacia", 0, 0},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "1 bloque"), "plb_1", 1, 0},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "2 vert."), "plb_2v", 2, 0},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "2 horiz."), "plb_2h", 2, 0},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "2 horiz. + 1"), "plb_2h_1", 3, 3},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "1 + 2 horiz."), "plb_1_2h", 3, 1},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "2 vert. + 1"), "plb_2v_1", 3, 0},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "1 + 2 vert."), "plb_1_2v", 3, 0},
};
// This checks the count but not the order, which has to be kept in step with the constants by
// hand.
static_assert(std::size(plantillasBloques) == ZCNuevoFormularioWizard::pbNumero);

/// Without a description it is that of the control types. Those without types follow a link to the other table.
struct PlantillaControles
{
    // The list ends at the first -1, so there is room for two types at most.
    int tipos[3];
    // Empty rather than null, so that the lookup can read its first character without a test.
    const char* descripcion = "";
};
// Up to place 20, each odd place is a control alone, and the even one after it is the same control
// with the field's name in front.
const PlantillaControles plantillasControles[] = {
    {{ctNombreDeCampo, -1}},
    {{ctEdicionAlfabetica, -1}},
    {{ctNombreDeCampo, ctEdicionAlfabetica, -1}},
    {{ctEdicionNumerica, -1}},
    {{ctNombreDeCampo, ctEdicionNumerica, -1}},
    {{ctEdicionFechaHora, -1}},
    {{ctNombreDeCampo, ctEdicionFechaHora, -1}},
    {{ctEdicionFecha, -1}},
    {{ctNombreDeCampo, ctEdicionFecha, -1}},
    {{ctEdicionHora, -1}},
    {{ctNombreDeCampo, ctEdicionHora, -1}},
    {{ctObjetoDibujo, -1}},
    {{ctNombreDeCampo, ctObjetoDibujo, -1}},
    {{ctCajaDeTexto, -1}},
    {{ctNombreDeCampo, ctCajaDeTexto, -1}},
    {{ctCajaDeTextoEnriquecido, -1}},
    {{ctNombreDeCampo, ctCajaDeTextoEnriquecido, -1}},
    {{ctBotonDeCheck, -1}},
    {{ctNombreDeCampo, ctBotonDeCheck, -1}},
    {{ctEdicionFormula, -1}},
    {{ctNombreDeCampo, ctEdicionFormula, -1}},
    {{-1}, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Nombre campo+Nombre maestro")},
    {{-1}, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Nombre campo+Id+Nombre maestro")},
    {{-1}, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Nombre campo+Id")},
    {{-1}, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Nombre campo+Nombre tabla estatica")},
    {{-1}, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Nombre campo+Icono tabla estatica")},
};
static_assert(std::size(plantillasControles) == ZCNuevoFormularioWizard::peNumero);

/// By field type; object fields have their own.
const int plantillasDeCampos[] = {2, 2, 2, 2, 2, 2, 4, 8, 10, 6, 17, -1, 4, 2, 8, 6, 2, 2, 2};
// The numbers here and in the table above are places in plantillasControles: 12 is the name with a
// drawing, 20 the name with a formula, and -1 means no template. A row put in the middle of that
// table shifts them, and no assert notices.
const int plantillasDeObjetos[] = {12, 14, 16, -1, 20};

struct Eleccion
{
    const char* descripcion;
    const char* icono;
};
// The combo box in the tab of a block counts to 3 by itself, so a fourth row would not show up
// there without a change to its loop.
const Eleccion distribuciones[] = {
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Etiqueta encima de edición"), "plb_dis_arriba"},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Etiq. al lado edición alin. derecha"), "plb_dis_ladod"},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Etiq. al lado edición alin. izquierda"), "plb_dis_ladoi"},
};
// Place 1 is right and 2 is left. The tab of the buttons and the generator both test for these two
// numbers to tell a column from a row.
const Eleccion posicionesBotones[] = {
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Abajo"), "plb_btn_abajo"},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Derecha"), "plb_btn_derecha"},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Izquierda"), "plb_btn_izquierda"},
    {QT_TRANSLATE_NOOP("ZCNuevoFormularioWizard", "Arriba"), "plb_btn_arriba"},
};

// Turns a type that the table does not cover into -1, the same answer as for one without a
// template. For plantillasDeCampos, type 7 gives 8, while 11 and 19 both give -1, the first from
// the table and the second because it lies past the end.
template<int N>
int ValorDe(const int (&tabla)[N], int i)
{
    return i >= 0 && i < N ? tabla[i] : -1;
}

QString RutaDibujo(const char* icono) { return QStringLiteral(":/Resources/%1.png").arg(QLatin1String(icono)); }

} // namespace

int ZCNuevoFormularioWizard::GetNumPlantillasBloques() { return int(std::size(plantillasBloques)); }
int ZCNuevoFormularioWizard::GetNumBloquesPlantillaBloques(int i) { return plantillasBloques[i].bloques; }
QString ZCNuevoFormularioWizard::GetDescripcionPlantillaBloques(int i) { return tr(plantillasBloques[i].descripcion); }
void ZCNuevoFormularioWizard::GetMimeSourceIcosPlantillaBloques(int i, QString& ruta)
{
    ruta = RutaDibujo(plantillasBloques[i].icono);
}
// Appends to the string instead of replacing it, unlike the functions that give a path, so the
// caller has to pass an empty one.
void ZCNuevoFormularioWizard::GetNombreIconoPlantillaBloques(int i, QString& nombre)
{
    nombre += QLatin1String(plantillasBloques[i].icono);
}
int ZCNuevoFormularioWizard::GetNumBloqueEstirar(int i) { return plantillasBloques[i].estirado; }

// Gives an empty list for the templates that follow a link, since their first entry is already the
// end mark.
QList<int> ZCNuevoFormularioWizard::GetTiposPlantillaControles(int i)
{
    QList<int> tipos;
    for (const int* tipo = plantillasControles[i].tipos; *tipo >= 0; ++tipo)
        tipos.append(*tipo);
    return tipos;
}

// A text of its own wins. Otherwise the names of the types are joined, so place 2 reads as the
// name of ctNombreDeCampo, a plus sign and the name of ctEdicionAlfabetica.
QString ZCNuevoFormularioWizard::GetDescripcionPlantillaControles(int i)
{
    if (*plantillasControles[i].descripcion)
        return tr(plantillasControles[i].descripcion);
    QStringList nombres;
    for (int tipo : GetTiposPlantillaControles(i))
        nombres << GetDescripcionTipoControl(EMITipoControl(tipo));
    return nombres.join(tr("+"));
}

// The tests go from the special to the general: a static table itself, then a field that links to
// another table, then the plain type of the field. The result can be -1, so callers have to be
// ready for a field without a template.
int ZCNuevoFormularioWizard::GetDefaultPlantillaCampo(const ZCMapObjeto* campo, const QByteArray& idCampo)
{
    // Here the object is the table and not a field, so only the last part of the id tells its icon
    // from its name.
    if (campo->GetTipo() == moTablaEstatica) {
        QStringList partes;
        PartirIDCampo(QString::fromLatin1(idCampo), partes);
        return partes.last() == GetIdentificadorCampoIconoTablaEstatica().GetTexto() ? peIconoEstatica
                                                                                     : peNombreEstatica;
    }
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    if (enlace == cpEstatica)
        return peCodigo;
    // Compares a range of the enum, so it depends on the order of the values between cpMaestro and
    // cpMaestroExtension.
    if (enlace >= cpMaestro && enlace <= cpMaestroExtension) {
        // An id with a dot was reached through another link, and such a field only shows the name.
        // The master table is looked up just for a direct link of these two kinds.
        const bool seElige = (enlace == cpMaestro || enlace == cpIndirectoReal) && !idCampo.contains('.');
        const ZCMapObjeto* maestra = seElige ? GetMapTablaEnlazada(campo) : nullptr;
        const ZCMapObjeto* nombre = maestra ? GetCampoNombre(maestra) : nullptr;
        // The code is added when the master table has a name field that it is not searched by. If
        // the table or its name field is not found, the name alone is used.
        return nombre && !SeBuscaPor(maestra, nombre->GetIdentificador()) ? peCodigoYNombre : peNombre;
    }
    return GetTipoCampo(campo) == tcObjeto ? ValorDe(plantillasDeObjetos, GetTipoCampoObjeto(campo))
                                           : ValorDe(plantillasDeCampos, GetTipoCampo(campo));
}

QString ZCNuevoFormularioWizard::GetDescripcionDistribucion(int i) { return tr(distribuciones[i].descripcion); }
void ZCNuevoFormularioWizard::GetMimeSourceDistribucion(int i, QString& ruta)
{
    ruta = RutaDibujo(distribuciones[i].icono);
}
QString ZCNuevoFormularioWizard::GetDescripcionPosicionBotones(int i) { return tr(posicionesBotones[i].descripcion); }
void ZCNuevoFormularioWizard::GetMimeSourcePosicionBotones(int i, QString& ruta)
{
    ruta = RutaDibujo(posicionesBotones[i].icono);
}
