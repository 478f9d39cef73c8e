/*
 * Writes an invented coffee and tea business into the tables of a Sesion, and later tells its
 * records from those of other people. PonRegistros runs the steps in order: taxes, payment terms
 * and families, then articles with their opening stock, then customers, then 70 days of invoices
 * with lines and payments. The constant tables serve both ends: LeeDeMuestra works out again from
 * them the keys that PonArticulos and PonClientes wrote. Chance comes from one Azar with a fixed
 * seed, so the order of its calls shapes the invoices. PonRegistros does not look whether the
 * tables are empty; TieneRegistros answers that for its caller.
 */
#include "examples/ribera/Registros.h"

#include "examples/ribera/Dibujos.h"
#include "examples/ribera/Sesion.h"

#include <algorithm>
#include <random>

namespace {

// The familia must be a codigo of the table familias, because PonArticulos uses the result of its
// search without a test, and impuesto must be an ID that PonMaestros writes: GEN, RED or SUP.
struct Articulo
{
    const char* codigo;
    const char* nombre;
    const char* familia;
    const char* impuesto;
    double coste;
    double precio;
    // Also decides the opening stock, which is six times this number.
    int minimo;
    Envase envase;
    const char* color;
};

// The order counts. PonArticulos numbers the EAN codes by position, so a row put in the middle
// changes those of all that follow. Elige takes the first 13 rows for the coffees, eight GRA and
// five MOL, and must change with them. The length is a limit for Azar too, so one more row gives
// other invoices.
constexpr Articulo articulos[] = {
    {"GRA001", "Café Colombia Supremo, grano 1 kg", "GRA", "RED", 9.8, 16.5, 40, Envase::Paquete, "#7a4a2a"},
    {"GRA002", "Café Etiopía Yirgacheffe, grano 1 kg", "GRA", "RED", 12.4, 21.9, 25, Envase::Paquete, "#a4622f"},
    {"GRA003", "Café Brasil Santos, grano 1 kg", "GRA", "RED", 8.1, 13.9, 40, Envase::Paquete, "#5f3b24"},
    {"GRA004", "Café Guatemala Antigua, grano 1 kg", "GRA", "RED", 10.6, 18.2, 20, Envase::Paquete, "#8c4a2f"},
    {"GRA005", "Café Kenia AA, grano 1 kg", "GRA", "RED", 13.2, 23.5, 15, Envase::Paquete, "#93402b"},
    {"GRA006", "Mezcla de la casa, grano 1 kg", "GRA", "RED", 7.6, 12.9, 80, Envase::Paquete, "#4a3023"},
    {"GRA007", "Descafeinado al agua, grano 1 kg", "GRA", "RED", 9.9, 16.9, 20, Envase::Paquete, "#6d7a4a"},
    {"GRA008", "Café ecológico Perú, grano 1 kg", "GRA", "RED", 11.1, 19.4, 15, Envase::Paquete, "#4f7444"},
    {"MOL001", "Café Colombia Supremo, molido 250 g", "MOL", "RED", 2.7, 4.95, 60, Envase::Paquete, "#7a4a2a"},
    {"MOL002", "Café Etiopía Yirgacheffe, molido 250 g", "MOL", "RED", 3.4, 6.2, 40, Envase::Paquete, "#a4622f"},
    {"MOL003", "Mezcla de la casa, molido 250 g", "MOL", "RED", 2.1, 3.9, 100, Envase::Paquete, "#4a3023"},
    {"MOL004", "Descafeinado, molido 250 g", "MOL", "RED", 2.7, 4.95, 40, Envase::Paquete, "#6d7a4a"},
    {"MOL005", "Café con cardamomo, molido 250 g", "MOL", "RED", 3.1, 5.6, 20, Envase::Paquete, "#8a7a3a"},
    {"TES001", "Té negro Earl Grey, lata 100 g", "TES", "RED", 3.2, 6.5, 30, Envase::Lata, "#3b4a6b"},
    {"TES002", "Té verde Sencha, lata 100 g", "TES", "RED", 3.9, 7.8, 30, Envase::Lata, "#3f7d4e"},
    {"TES003", "Té rojo Pu Erh, lata 100 g", "TES", "RED", 3.5, 6.9, 20, Envase::Lata, "#9c3f35"},
    {"TES004", "Rooibos con vainilla, lata 100 g", "TES", "RED", 3.1, 6.4, 20, Envase::Lata, "#b5652d"},
    {"TES005", "Manzanilla en flor, lata 50 g", "TES", "RED", 1.9, 4.2, 30, Envase::Lata, "#c9a227"},
    {"TES006", "Poleo menta, lata 50 g", "TES", "RED", 1.9, 4.2, 30, Envase::Lata, "#2f8f7f"},
    {"TES007", "Té blanco Pai Mu Tan, lata 50 g", "TES", "RED", 4.8, 9.6, 10, Envase::Lata, "#8d99a6"},
    {"ACC001", "Cafetera italiana, 6 tazas", "ACC", "GEN", 11.5, 22.9, 12, Envase::Cafetera, "#8a9098"},
    {"ACC002", "Cafetera italiana, 9 tazas", "ACC", "GEN", 14.2, 27.9, 8, Envase::Cafetera, "#6f7780"},
    {"ACC003", "Molinillo manual", "ACC", "GEN", 19.8, 38.5, 8, Envase::Molinillo, "#a8433f"},
    {"ACC004", "Molinillo manual de viaje", "ACC", "GEN", 16.4, 32.0, 6, Envase::Molinillo, "#3f6f8f"},
    {"ACC005", "Juego de 6 tazas de café", "ACC", "GEN", 9.3, 18.9, 10, Envase::Taza, "#c98a2b"},
    {"ACC006", "Juego de 6 tazas de desayuno", "ACC", "GEN", 12.7, 25.5, 10, Envase::Taza, "#4c7fa8"},
    {"ACC007", "Tetera de porcelana, 1 l", "ACC", "GEN", 13.9, 27.5, 6, Envase::Taza, "#7d9c6a"},
    {"LIB001", "El libro del café de especialidad", "LIB", "SUP", 11.2, 18.75, 5, Envase::Libro, "#2f5f8a"},
    {"LIB002", "Recetas con té", "LIB", "SUP", 8.9, 14.9, 5, Envase::Libro, "#3f7d4e"},
};

// Only codigo and nombre reach FAMILIAS; PonArticulos copies descripcion into each article of the
// family.
struct Familia
{
    const char* codigo;
    const char* nombre;
    const char* descripcion; ///< of its articles
};

constexpr Familia familias[] = {
    {"GRA", "Café en grano", "Tostado cada semana en nuestro tambor. Se conserva seis meses sin abrir."},
    {"MOL", "Café molido", "Molido el día del envío, para cafetera italiana. Otras moliendas, por encargo."},
    {"TES", "Tés e infusiones", "En hoja entera. La lata se puede rellenar en la tienda."},
    {"ACC", "Accesorios", "Con dos años de garantía y piezas de recambio."},
    {"LIB", "Libros", "Edición en rústica."},
};

// The forma is an ID of FORMAS_PAGO, and PonFactura reads the days of credit out of its text, so
// it must be CON or end in two digits.
struct Cliente
{
    const char* nombre;
    const char* tipo;
    const char* direccion;
    const char* cp;
    const char* poblacion;
    const char* forma;
};

// The position of a row, counted from 1, is the customer's number: NIF, telephones, mail and ALTA
// come from it, and PonFactura uses it as the ID. Moving rows gives customers other data, and a
// new row alters the draw of customers and with it the invoices.
constexpr Cliente clientes[] = {
    {"Cafetería El Molino", "C", "Calle Mayor, 3", "26001", "Logroño", "T30"},
    {"Cafetería Bretón", "C", "Avenida de la Paz, 41", "26004", "Logroño", "T30"},
    {"Bar La Estación", "C", "Plaza de Europa, 2", "26003", "Logroño", "CON"},
    {"Café Moderno de Haro", "C", "Plaza de la Paz, 8", "26200", "Haro", "T30"},
    {"Cafetería La Vega", "C", "Calle de la Vega, 15", "26200", "Haro", "R60"},
    {"Bar Puente Viejo", "C", "Calle del Puente, 1", "26500", "Calahorra", "CON"},
    {"Cafetería Cuatro Esquinas", "C", "Calle Grande, 22", "26500", "Calahorra", "T30"},
    {"Café de la Plaza", "C", "Plaza Alta, 5", "26300", "Nájera", "T30"},
    {"Cafetería Amelia", "C", "Calle San Antón, 17", "26002", "Logroño", "T30"},
    {"Pastelería Hermanos Ruiz", "C", "Calle Portales, 60", "26001", "Logroño", "R60"},
    {"Cafetería Iregua", "C", "Carretera de Soria, 12", "26140", "Lardero", "T30"},
    {"Bar El Mirador", "C", "Calle del Castillo, 9", "26339", "San Vicente", "CON"},
    {"Café Central de Vitoria", "C", "Calle Dato, 30", "01005", "Vitoria", "T30"},
    {"Cafetería Arga", "C", "Calle Estafeta, 52", "31001", "Pamplona", "T30"},
    {"Cafetería Ebro", "C", "Paseo del Muelle, 7", "31500", "Tudela", "R60"},
    {"Restaurante La Parra", "R", "Calle Laurel, 19", "26001", "Logroño", "R60"},
    {"Asador Las Bodegas", "R", "Camino de las Bodegas, 4", "26360", "Fuenmayor", "R60"},
    {"Restaurante Casa Julián", "R", "Calle Real, 33", "26250", "Santo Domingo", "T30"},
    {"Restaurante El Soto", "R", "Paseo del Soto, 11", "26006", "Logroño", "R60"},
    {"Mesón de los Arcos", "R", "Plaza Mayor, 2", "31210", "Los Arcos", "T30"},
    {"Restaurante Marqués", "R", "Avenida de Bilbao, 18", "26200", "Haro", "R60"},
    {"Restaurante Txoko Alto", "R", "Calle Cuchillería, 80", "01001", "Vitoria", "R60"},
    {"Hotel Ciudad de Logroño", "H", "Calle Menéndez Pelayo, 7", "26002", "Logroño", "R60"},
    {"Hotel Los Viñedos", "H", "Carretera de Elciego, 1", "01300", "Laguardia", "R60"},
    {"Hostal del Camino", "H", "Calle de los Peregrinos, 28", "26300", "Nájera", "T30"},
    {"Hotel Balneario de Arnedillo", "H", "Paseo de las Termas, 3", "26589", "Arnedillo", "R60"},
    {"Hotel Puerta del Rey", "H", "Calle Navas, 14", "31002", "Pamplona", "R60"},
    {"Albergue La Sierra", "H", "Camino del Río, 6", "26124", "Villoslada", "CON"},
    {"Ultramarinos Sáenz", "T", "Calle Mercaderes, 12", "26001", "Logroño", "T30"},
    {"Tienda Gourmet El Cesto", "T", "Gran Vía, 55", "26005", "Logroño", "T30"},
    {"Herbolario La Menta", "T", "Calle Vara de Rey, 20", "26003", "Logroño", "T30"},
    {"Delicias de Navarra", "T", "Avenida Carlos III, 24", "31002", "Pamplona", "R60"},
    {"Alimentación Pilar", "T", "Calle Paletillas, 8", "26500", "Calahorra", "CON"},
    {"Mercado de la Rioja Alta", "T", "Calle Conde de Haro, 3", "26200", "Haro", "T30"},
    {"Librería Café Santos Ochoa", "T", "Calle Doctores Castroviejo, 19", "26003", "Logroño", "T30"},
    {"Marta Elizalde", "P", "Calle Huesca, 31", "26005", "Logroño", "CON"},
    {"Javier Cenzano", "P", "Calle Beratúa, 14", "26003", "Logroño", "CON"},
    {"Lucía Garrido", "P", "Avenida de Viana, 5", "26001", "Logroño", "CON"},
    {"Óscar Peña", "P", "Calle Somosierra, 10", "26007", "Logroño", "CON"},
    {"Inés Azcona", "P", "Calle Zaragoza, 44", "31500", "Tudela", "CON"},
};

// Seven fixed digits and n in five places make twelve, and a check digit follows. Digits at odd
// indexes count three times, and the last digit fills the sum up to a multiple of ten. For n = 1,
// 840002600001 sums 8 + 12 + 6 + 6 + 3 = 35, so the code ends in 5. Keep n under 100000, or there
// are more than twelve digits and the loop does not reach the last.
QString Ean13(int n)
{
    const QString doce = QStringLiteral("8400026%1").arg(n, 5, 10, QLatin1Char('0'));
    int suma = 0;
    for (int i = 0; i < 12; ++i)
        suma += doce.at(i).digitValue() * (i % 2 ? 3 : 1);
    // The outer remainder is for sums that already end in 0, where 10 - 0 would append two digits.
    return doce + QString::number((10 - suma % 10) % 10);
}

// Depends on nothing but cual, so LeeDeMuestra can work out the same NIF at any later time. The
// letter is the one at position n modulo 23: customer 1 has 16500000 + 7919 = 16507919, remainder
// 14, letter Z. With other constants here, the customers of existing solutions would no longer be
// recognised.
QString NifDeCliente(int cual)
{
    const int n = 16500000 + 7919 * cual;
    return QStringLiteral("%1%2").arg(n, 8, 10, QLatin1Char('0')).arg(QChar("TRWAGMYFPDXBNJZSQVHLCKE"[n % 23]));
}

/// The same business each time: what the test counts does not depend on chance.
class Azar
{
public:
    /// From 0 to n - 1.
    int operator()(int n) { return int(m_azar() % unsigned(n)); }

private:
    // The standard fixes the sequence of mt19937 for a seed but not the results of its
    // distributions, so a plain remainder gives the same numbers with every library. The n of a
    // draw must be greater than zero.
    std::mt19937 m_azar{2026};
};

void PonMaestros(Sesion& sesion)
{
    // PonFactura writes these rates into its lines by a comparison of its own; change both
    // together.
    const struct
    {
        const char* id;
        const char* nombre;
        int tipo;
    } impuestos[] = {{"GEN", "IVA general", 21}, {"RED", "IVA reducido", 10}, {"SUP", "IVA superreducido", 4}};
    for (const auto& impuesto : impuestos)
        sesion.Agrega(
            sesion.Nueva("IMPUESTOS").Pon("ID", impuesto.id).Pon("NAME", impuesto.nombre).Pon("TIPO", impuesto.tipo));

    // DIAS must agree with the last two digits of the ID, from which PonFactura reckons the due
    // date.
    const struct
    {
        const char* id;
        const char* nombre;
        int dias;
    } formas[] = {{"CON", "Al contado", 0}, {"T30", "Transferencia a 30 días", 30}, {"R60", "Recibo a 60 días", 60}};
    for (const auto& forma : formas)
        sesion.Agrega(
            sesion.Nueva("FORMAS_PAGO").Pon("ID", forma.id).Pon("NAME", forma.nombre).Pon("DIAS", forma.dias));

    for (const Familia& familia : familias)
        sesion.Agrega(sesion.Nueva("FAMILIAS").Pon("ID", familia.codigo).Pon("NAME", familia.nombre));
    // Divisions of the families above: each code begins with that of its parent, as ACCVT in ACCV
    // and ACCV in ACC. No row of articulos uses them, so they need no descripcion.
    const struct
    {
        const char* codigo;
        const char* nombre;
    } partes[] = {{"TESN", "Tés negros"}, {"TESV", "Tés verdes"}, {"TESI", "Infusiones"}, {"ACCC", "Cafeteras"},
                  {"ACCM", "Molinillos"}, {"ACCV", "Vajilla"},    {"ACCVT", "Tazas"},     {"ACCVE", "Teteras"}};
    for (const auto& parte : partes)
        sesion.Agrega(sesion.Nueva("FAMILIAS").Pon("ID", parte.codigo).Pon("NAME", parte.nombre));
}

void PonArticulos(Sesion& sesion, const QDate& fecha)
{
    int n = 0;
    for (const Articulo& a : articulos) {
        Ficha ficha = sesion.Nueva("ARTICULOS");
        ficha.Pon("ID", a.codigo).Pon("NAME", a.nombre).Pon("FAMILIA", a.familia).Pon("IMPUESTO", a.impuesto);
        ficha.Pon("EAN", Ean13(++n)).Pon("COSTE", QVariant(a.coste)).Pon("PRECIO", QVariant(a.precio));
        ficha.Pon("MINIMO", a.minimo);
        // Compares the characters, since equal literals need not share one address; qstrcmp gives
        // 0 when they match.
        const auto suya = std::find_if(std::begin(familias), std::end(familias),
                                       [&a](const Familia& f) { return !qstrcmp(f.codigo, a.familia); });
        ficha.PonTexto("DESCRIPCION", QString::fromUtf8(suya->descripcion));
        ficha.PonImagen("FOTO", PintaArticulo(a.envase, QColor(QLatin1String(a.color))));
        // The article goes in before the movement that names it. A minimum of 40 gives 240 units.
        sesion.Agrega(ficha);
        // What ten weeks take, and a little more than the minimum.
        sesion.Agrega(sesion.Nueva("MOVIMIENTOS")
                          .Pon("FECHA", fecha)
                          .Pon("ARTICULO", a.codigo)
                          .Pon("MOTIVO", "C")
                          .Pon("UNIDADES", a.minimo * 6)
                          .Pon("NOTA", "Existencias iniciales"));
    }
}

// Sets no ID, yet PonFactura counts on 1, 2, 3 and so on in the order of the rows, so these must
// be the first customers of the table.
void PonClientes(Sesion& sesion, const QDate& fecha)
{
    int n = 0;
    for (const Cliente& c : clientes) {
        // Starts at 1 as in LeeDeMuestra; both must count alike or the NIFs would not match. ALTA
        // goes back 37 days per customer, so the 40th entered 1480 days before the first day of
        // invoices, and nobody is newer than his invoices.
        ++n;
        const QString buzon = QStringLiteral("cliente%1@example.com").arg(n);
        sesion.Agrega(sesion.Nueva("CLIENTES")
                          .Pon("NAME", c.nombre)
                          .Pon("TIPO", c.tipo)
                          .Pon("NIF", NifDeCliente(n))
                          .Pon("DIRECCION", c.direccion)
                          .Pon("CP", c.cp)
                          .Pon("POBLACION", c.poblacion)
                          .Pon("TELEFONO", QStringLiteral("941555%1").arg(n, 3, 10, QLatin1Char('0')))
                          .Pon("MOVIL", QStringLiteral("600555%1").arg(n, 3, 10, QLatin1Char('0')))
                          .Pon("EMAIL", buzon)
                          .Pon("FORMA_PAGO", c.forma)
                          .Pon("ALTA", fecha.addDays(-37 * n)));
    }
}

// Two draws in three are made among the first 13 articles, the third among all 29, where coffee
// may come up again: 2/3 + 1/3 * 13/29, about 82 in 100.
const Articulo& Elige(Azar& azar)
{
    // Coffee sells more than teapots.
    return articulos[azar(3) ? azar(13) : azar(int(std::size(articulos)))];
}

/// An invoice with its lines, as it was on its day, and what has been paid of it.
void PonFactura(Sesion& sesion, Azar& azar, const QDate& fecha, int numero)
{
    const int cual = azar(int(std::size(clientes)));
    const QString forma = QLatin1String(clientes[cual].forma);
    // T30 gives 30 days and R60 gives 60; CON has no number and is due the same day.
    const QDate vence = fecha.addDays(forma == QLatin1String("CON") ? 0 : forma.rightRef(2).toInt());
    // Added before it is complete, because the lines need its ID. It stays in state P while they
    // are written, and turns to E together with its number and the customer's data.
    Ficha factura = sesion.Nueva("FACTURAS");
    factura.Pon("CLIENTE", cual + 1).Pon("FECHA", fecha).Pon("FORMA_PAGO", forma).Pon("VENCIMIENTO", vence);
    factura.Pon("ESTADO", "P");
    sesion.Agrega(factura);
    // One to four lines. Articles priced above 10 go in quantities of 1 to 5, the others of 4 to
    // 15, and one line in four has a discount of 5. The same article may come up twice, so the
    // lines are told apart by i.
    const int lineas = 1 + azar(4);
    for (int i = 1; i <= lineas; ++i) {
        const Articulo& a = Elige(azar);
        const QString impuesto = QLatin1String(a.impuesto);
        sesion.Agrega(sesion.Nueva("LINEAS")
                          .Pon("FACTURA", factura.Texto("ID"))
                          .Pon("ID", i)
                          .Pon("ARTICULO", a.codigo)
                          .Pon("CONCEPTO", a.nombre)
                          .Pon("CANTIDAD", a.precio > 10 ? 1 + azar(5) : 4 + azar(12))
                          .Pon("PRECIO", QVariant(a.precio))
                          .Pon("DESCUENTO", azar(4) ? 0 : 5)
                          .Pon("IVA", impuesto == QLatin1String("GEN")   ? 21
                                      : impuesto == QLatin1String("RED") ? 10
                                                                         : 4));
    }
    sesion.Bloquea(factura); // the lines have made its sums
    factura.Pon("ESTADO", "E");
    factura.Pon("NUMERO", QStringLiteral("%1-%2").arg(fecha.year()).arg(numero, 4, 10, QLatin1Char('0')));
    const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
    factura.Pon("NOMBRE", cliente.Texto("NAME")).Pon("DIRECCION", cliente.Texto("DIRECCION"));
    factura.Pon("POBLACION", cliente.Texto("CP") + QLatin1Char(' ') + cliente.Texto("POBLACION"));
    // LeeDeMuestra finds the sample's invoices by this copy, so it must stay equal to what
    // NifDeCliente gives.
    factura.Pon("NIF", cliente.Texto("NIF"));
    factura.Pon("PAGO", sesion.LeeUna("FORMAS_PAGO", "ID", forma).Texto("NAME"));
    sesion.Modifica(factura);

    // Most pay when it is due, some late.
    if (vence.addDays(azar(4) ? 0 : 40) > QDate::currentDate().addDays(-2))
        return;
    // Reached when the due date, or 40 days after it for one invoice in four, is at least two days
    // past. An R60 invoice of 65 days ago fell due 5 days ago and is paid; drawn as a late one,
    // its day is still 35 days ahead and it stays open.
    sesion.Agrega(sesion.Nueva("COBROS")
                      .Pon("FACTURA", factura.Texto("ID"))
                      .Pon("FECHA", vence)
                      .Pon("IMPORTE", factura.Numero("TOTAL"))
                      .Pon("MEDIO", forma == QLatin1String("CON")   ? "E"
                                    : forma == QLatin1String("T30") ? "T"
                                                                    : "R"));
}

} // namespace

// Articles name families and taxes, and invoices name customers and articles, so the steps cannot
// change places. Confirma is called once, at the very end; an exception on the way never reaches
// it.
void PonRegistros(Sesion& sesion)
{
    constexpr int dias = 70;
    const QDate hoy = QDate::currentDate();
    const QDate inicio = hoy.addDays(-dias);
    PonMaestros(sesion);
    PonArticulos(sesion, inicio);
    PonClientes(sesion, inicio);
    Azar azar;
    int facturas = 0;
    // Ends with yesterday. Each day has 0, 1 or 2 invoices, about 70 in all; the number is drawn
    // once, when i starts.
    for (QDate fecha = inicio; fecha < hoy; fecha = fecha.addDays(1)) {
        // NUMERO carries the year, so the count begins again at 0001 in a new one without
        // repeating a number.
        if (fecha.dayOfYear() == 1)
            facturas = 0;
        for (int i = azar(3); i > 0; --i)
            PonFactura(sesion, azar, fecha, ++facturas);
    }
    sesion.Confirma();
}

// Looks only in the tables that hold masters, articles and customers, and stops at the first that
// is not empty.
bool TieneRegistros(const Sesion& sesion)
{
    const auto tablas = {"IMPUESTOS", "FORMAS_PAGO", "FAMILIAS", "ARTICULOS", "CLIENTES"};
    return std::any_of(tablas.begin(), tablas.end(),
                       [&sesion](const char* tabla) { return !sesion.Lee(tabla, "ID").isEmpty(); });
}

// One list of keys serves for every table: the NIFs begin with a digit and the article codes with
// a letter, so no value can be taken for the other kind. A customer whose NIF has been changed no
// longer counts as the sample's.
QList<Ficha> LeeDeMuestra(const Sesion& sesion, const char* tabla, const char* indice)
{
    QStringList suyos;
    for (int n = 1; n <= int(std::size(clientes)); ++n)
        suyos.append(NifDeCliente(n));
    for (const Articulo& articulo : articulos)
        suyos.append(QString::fromUtf8(articulo.codigo));
    // qstrcmp gives 0 for equal texts, so ARTICULOS is compared by ID and whatever else by NIF,
    // which customers and invoices both carry.
    const char* const campo = qstrcmp(tabla, "ARTICULOS") ? "NIF" : "ID";
    QList<Ficha> fichas;
    for (const Ficha& ficha : sesion.Lee(tabla, indice))
        if (suyos.contains(ficha.Texto(campo)))
            fichas.append(ficha);
    return fichas;
}

bool EsDeMuestra(const Sesion& sesion)
{
    return !LeeDeMuestra(sesion, "CLIENTES", "ID").isEmpty() && !LeeDeMuestra(sesion, "ARTICULOS", "ID").isEmpty();
}
