.import QtQuick.LocalStorage 2.0 as Sql

// The connections that this user keeps. Passwords are only made unreadable at a glance: what guards them is the key,
// which each user has in his credential store. The database gives an empty text back as null.

var db = null;
var clave = "";

function ZintraCrypt(texto) {
    texto = texto || "";
    var salida = "";
    for (var i = 0, j = 0; i < texto.length; ++i) {
        var suma = texto.charCodeAt(i) + clave.charCodeAt(j);
        if (suma < 36 || suma > 1295)
            return ""; // it would come back as another password
        salida += suma.toString(36);
        j = j + 1 === 61 ? 0 : j + 1;
    }
    return salida;
}

function ZintraDecrypt(texto) {
    texto = texto || "";
    var salida = "";
    for (var i = 0, j = 0; i + 1 < texto.length; i += 2) {
        salida += String.fromCharCode(parseInt(texto.substr(i, 2), 36) - clave.charCodeAt(j));
        j = j + 1 === 61 ? 0 : j + 1;
    }
    return salida;
}

function creaTabla(tx) {
    tx.executeSql("CREATE TABLE IF NOT EXISTS conexiones (id INTEGER PRIMARY KEY, dominio TEXT, nombre TEXT, usuario TEXT, " +
                  "passwd TEXT, bGuardarPasswd INT, bCurrent INT)");
}

function inicializaDB(sufijo, claveConexiones) {
    clave = claveConexiones;
    db = Sql.LocalStorage.openDatabaseSync("LoginZintra" + (sufijo || ""), "", "StorageDatabase", 100000);
    if (db.version === "") {
        db.changeVersion("", "1.1", creaTabla);
    } else if (db.version === "1.0") {
        db.changeVersion("1.0", "1.1", function(tx) {
            var filas = tx.executeSql("SELECT id, passwd FROM conexiones").rows;
            for (var i = 0; i < filas.length; ++i)
                tx.executeSql("UPDATE conexiones SET passwd = ? WHERE id = ?",
                              [ZintraCrypt(filas.item(i).passwd), filas.item(i).id]);
        });
    }
    db.transaction(creaTabla);
}

function ejecuta(orden, valores) {
    var resultado;
    db.transaction(function(tx) { resultado = tx.executeSql(orden, valores || []); });
    return resultado;
}

function setConfig(id, dominio, nombre, usuario, passwd, bGuardarPasswd, bCurrent) {
    var r = ejecuta("INSERT OR REPLACE INTO conexiones VALUES (?, ?, ?, ?, ?, ?, ?)",
                    [id || null, dominio, nombre, usuario, ZintraCrypt(passwd), bGuardarPasswd, bCurrent]);
    return r.rowsAffected > 0 ? parseInt(r.insertId) : "";
}

function newConfig(id, dominio, nombre, usuario, passwd, bGuardarPasswd, bCurrent) {
    var r = ejecuta("INSERT OR IGNORE INTO conexiones VALUES (?, ?, ?, ?, ?, ?, ?)",
                    [id || null, dominio, nombre, usuario, ZintraCrypt(passwd), bGuardarPasswd, bCurrent]);
    return r.rowsAffected > 0 ? parseInt(r.insertId) : "Error";
}

function setCurrent(id) {
    ejecuta("UPDATE conexiones SET bCurrent = 0");
    ejecuta("UPDATE conexiones SET bCurrent = 1 WHERE id = ?", [id]);
}

function delConfig(id) { ejecuta("DELETE FROM conexiones WHERE id = ?", [id]); }

function getConexiones(modelo) {
    var filas = ejecuta("SELECT * FROM conexiones ORDER BY nombre").rows;
    for (var i = 0; i < filas.length; ++i) {
        var f = filas.item(i);
        modelo.append({id: f.id, dominio: f.dominio || "", nombre: f.nombre || "",
                       usuario: f.usuario || "",
                       passwd: ZintraDecrypt(f.passwd), icono: "", bGuardarPasswd: f.bGuardarPasswd,
                       bCurrent: f.bCurrent});
    }
}

function setConexiones(modelo, zrl) {
    for (var i = 0; i < zrl.length; ++i) {
        var z = zrl[i], id = i + 1;
        newConfig(id, z.domain || "", z.name || "", z.user || "", z.passwd || "", 0, 0);
        // All is the file's, but for the user and password that somebody has saved in the form.
        var guardada = lee(id).bGuardarPasswd;
        modelo.append({id: id, dominio: z.domain || "", nombre: z.name || "",
                       usuario: guardada ? getUsuario(id) : z.user || "",
                       passwd: guardada ? getPasswd(id) : z.passwd || "",
                       icono: z.ico || "", bGuardarPasswd: 0, bCurrent: 0});
    }
    return zrl.length;
}

function lee(id) {
    var filas = ejecuta("SELECT * FROM conexiones WHERE id = ?", [id]).rows;
    return filas.length ? filas.item(0) : null;
}

function getUsuario(id) {
    var f = lee(id);
    return f && f.usuario || "";
}

function getPasswd(id) {
    var f = lee(id);
    return f ? ZintraDecrypt(f.passwd) : "";
}

function getCurrentConexion() {
    var filas = ejecuta("SELECT * FROM conexiones WHERE bCurrent = 1").rows;
    return filas.length ? filas.item(0) : "";
}
